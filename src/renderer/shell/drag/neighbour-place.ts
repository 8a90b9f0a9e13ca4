interface Box {
  left: number;
  width: number;
}

/** The next one to the left (-1) or right (1) of where an item lies. */
export function neighbourPlace<Place extends Box>(
  places: readonly Place[],
  item: Box,
  side: -1 | 1,
): Place | undefined {
  const middle = (box: Box) => box.left + box.width / 2;
  const beside = places.filter((place) => {
    const isUnder = place.left <= middle(item) && middle(item) < place.left + place.width;
    return !isUnder && Math.sign(middle(place) - middle(item)) === side;
  });
  return beside.sort((one, other) => Math.abs(middle(one) - middle(item)) - Math.abs(middle(other) - middle(item)))[0];
}
