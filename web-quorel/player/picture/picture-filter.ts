/** For all that shows the film's picture: the player around it sets the colours that the user wants. */
export const PICTURE_FILTER = "var(--picture-filter)"
