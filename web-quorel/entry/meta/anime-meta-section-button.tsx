import { Button, type ButtonProps } from "@/ui/feedback/button"

export function AnimeMetaSectionButton(props: ButtonProps) {
    return <Button {...props} contentWidth />
}
