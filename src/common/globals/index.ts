export * from './pickers'
