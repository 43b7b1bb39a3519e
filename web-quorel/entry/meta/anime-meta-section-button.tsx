import { Button, type ButtonProps } from "@/ui/feedback/button"

/** An action button in the row below the header of an anime's page. */
export function AnimeMetaSectionButton(props: ButtonProps) {
    return <Button {...props} contentWidth />
}
