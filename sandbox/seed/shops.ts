import type { Shop } from '../world/store';

/** Coffee people's wishes: plenty, few, sold out, and out of reach for most. */
export const AURORA_SHOP: Shop = {
  products: [
    { id: 9001, name: 'Café da safra, 250 g', key: 'cafe', price: 60 },
    { id: 9002, name: 'Caneca esmaltada', key: 'caneca', price: 120 },
    { id: 9003, name: 'Avental bordado', key: 'avental', price: 200 },
    { id: 9004, name: 'Folga no aniversário', key: 'folga', price: 900 },
  ],
  // The hearts have gone, and of the crowns three are left.
  stock: { 805: 0, 709: 3, 9002: 8, 9003: 0 },
};

export const VELOZ_SHOP: Shop = {
  products: [
    { id: 9101, name: 'Garrafa térmica', key: 'garrafa', price: 150 },
    { id: 9102, name: 'Almofada de viagem', key: 'almofada', price: 90 },
  ],
  stock: { 9101: 2 },
};
