package cn.ombrelay.scanner;

import android.content.BroadcastReceiver;
import android.content.Context;
import android.content.Intent;
import android.content.IntentFilter;
import androidx.core.content.ContextCompat;
import com.getcapacitor.JSArray;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.annotation.CapacitorPlugin;

/** Hands on what the built-in reader of a handheld terminal broadcasts; src/platform/codes.ts makes the text of it. */
@CapacitorPlugin(name = "Scanner")
public class ScannerPlugin extends Plugin {

    private boolean isListening = false;

    private final BroadcastReceiver receiver = new BroadcastReceiver() {
        @Override
        public void onReceive(Context context, Intent intent) {
            JSArray bytes = new JSArray();
            byte[] read = intent.getByteArrayExtra("barocode");
            if (read != null) {
                for (byte one : read) bytes.put((int) one);
            }
            JSObject broadcast = new JSObject();
            broadcast.put("barocode", bytes);
            broadcast.put("value", intent.getStringExtra("value"));
            getBridge().triggerWindowJSEvent("scanBroadcast", broadcast.toString());
        }
    };

    /** Only while the app is in front: a code read for another app must not fill our form. */
    @Override
    protected void handleOnResume() {
        if (isListening) return;
        IntentFilter actions = new IntentFilter();
        actions.addAction("scan.rcv.message");
        actions.addAction("android.intent.action.SCANRESULT");
        // the reader's service is another app
        ContextCompat.registerReceiver(getActivity(), receiver, actions, ContextCompat.RECEIVER_EXPORTED);
        isListening = true;
    }

    @Override
    protected void handleOnPause() {
        if (!isListening) return;
        getActivity().unregisterReceiver(receiver);
        isListening = false;
    }
}
