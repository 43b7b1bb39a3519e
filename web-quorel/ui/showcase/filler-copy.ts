/** Placeholder texts that don't distract from the components. */
export const FILLER = {
    labels: ["Lorem", "Ipsum", "Dolor", "Sit", "Amet"],
    title: "Lorem Ipsum",
    placeholder: "Lorem ipsum...",
    shortSentence: "Lorem ipsum dolor sit amet.",
    longSentence: "Lorem ipsum dolor sit amet, consectetur adipiscing elit.",
    paragraph:
        "Lorem ipsum dolor sit amet, consectetur adipiscing elit. Sed do eiusmod tempor incididunt ut labore et dolore magna aliqua.",
}
