import type { ComponentProps } from "react"

export function AnilistIcon(props: ComponentProps<"svg">) {
    return (
        <svg viewBox="0 0 24 24" width="1em" height="1em" fill="currentColor" aria-hidden="true" {...props}>
            <path fillRule="evenodd" d="M1 19.5 6.9 4h4.2L17 19.5h-4.1l-1-2.9H6l-1 2.9H1Zm6-6.1h3.9L8.9 7.6 7 13.4Z" />
            <path d="M14 4h3.7v12.1H23v3.4h-4.2L14 7.9V4Z" />
        </svg>
    )
}
