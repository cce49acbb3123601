export { MaterialList as default } from './MaterialList';
