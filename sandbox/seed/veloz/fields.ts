/*
 * Defines the extra fields and works out each person's values for them from the user id alone. The
 * two halves meet through numbers: field 202 has choices 2021, 2022 and so on, counted from one in
 * the order listed, so the numbers in valuesOf have to be kept in step when a field or choice is
 * moved. createVeloz calls valuesOf for each person and puts the result in the account.
 */
import type { AttributeValue } from '../../world/attributes';
import { demoAttributeGroup } from '../attributes';

const ID = 'veloz';
/**
 * Ties the vehicle field to its parent and valuesOf to the same field. The number beside each
 * vehicle, such as 2021, is a choice of this field.
 */
const LICENCE = 202;

/** Additional fields of every type, including one that depends on another, and some inactive ones. */
export const VELOZ_FIELDS = [
  demoAttributeGroup(
    ID,
    2,
    ['Na estrada', 'On the road', 'En la carretera'],
    [
      { names: ['Matrícula', 'Staff number', 'Matrícula'], type: 1, required: true },
      {
        names: ['Categoria da CNH', 'Licence class', 'Clase de licencia'],
        type: 6,
        choices: ['B', 'C', 'E', 'Não dirige'],
      },
      {
        names: ['Veículo', 'Vehicle', 'Vehículo'],
        type: 6,
        parent: LICENCE,
        choices: [
          ['Van', 2021],
          ['Furgão', 2021],
          ['Caminhão leve', 2022],
          ['Truck', 2022],
          ['Carreta', 2023],
          ['Bitrem', 2023],
        ],
      },
      { names: ['Anos de estrada', 'Years on the road', 'Años en la carretera'], type: 2 },
      {
        names: ['Distância até a base (km)', 'Distance to the base (km)', 'Distancia a la base (km)'],
        type: 3,
      },
    ],
  ),
  demoAttributeGroup(
    ID,
    3,
    ['Vida na Veloz', 'Life at Veloz', 'Vida en Veloz'],
    [
      { names: ['Admissão', 'Hired on', 'Ingreso'], type: 4 },
      { names: ['Início do turno', 'Start of the shift', 'Inicio del turno'], type: 5 },
      {
        names: ['Cursos em dia', 'Valid courses', 'Cursos vigentes'],
        type: 7,
        choices: ['Direção defensiva', 'Cargas perigosas', 'Primeiros socorros'],
      },
      { names: ['Contato de emergência', 'Emergency contact', 'Contacto de emergencia'], type: 8 },
      { names: ['Número do rádio', 'Radio number', 'Número de radio'], type: 1, isInactive: true },
    ],
  ),
  demoAttributeGroup(
    ID,
    4,
    ['Uniforme', 'Uniform', 'Uniforme'],
    [{ names: ['Tamanho', 'Size', 'Talla'], type: 6, choices: ['P', 'M', 'G'], isInactive: true }],
    true,
  ),
];

const chosen = (attribute_id: number, place: number): AttributeValue => {
  // Leaves one digit for the place: chosen(202, 3) gives 2023, but place 11 would give 2031, the
  // same id as the first choice of field 203.
  const attribute_value_id = attribute_id * 10 + place;
  return { attribute_id, attribute_value_id, value: String(attribute_value_id) };
};

/** A person's values in the additional fields. */
export function valuesOf(userId: number): AttributeValue[] {
  // Ranges from 1 to 4, where 4 means the person does not drive and so gets no vehicle. Licences 1
  // to 3 each own two neighbouring vehicles, which keeps the pair consistent: user 301 gets
  // licence 2, and since 301 % 3 is 1, vehicle place 2 * 2 - 1 = 3, whose parent is 2022.
  const licence = 1 + (userId % 4);
  // Years run from 2010 to 2024 and months from 01 to 12, and the 15th exists in every month. User
  // 301 gets 2011-02-15.
  const hired = `20${String(10 + (userId % 15))}-${String(1 + (userId % 12)).padStart(2, '0')}-15`;
  return [
    { attribute_id: 201, value: `VL${String(userId).padStart(5, '0')}` },
    chosen(LICENCE, licence),
    ...(licence < 4 ? [chosen(203, 2 * licence - (userId % 3 ? 1 : 0))] : []),
    { attribute_id: 204, value: String(userId % 23), integer: userId % 23 },
    { attribute_id: 301, value: hired, date: hired },
    { attribute_id: 303, attribute_value_id: 3031 + (userId % 3), value: 'OK' },
  ];
}
