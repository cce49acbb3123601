/*
 * Supplies five placeholder questions, each with four options, for a knowledge test.
 */
import { knowledge } from './questions';

export default knowledge(5);
