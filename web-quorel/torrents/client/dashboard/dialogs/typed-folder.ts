import { cleanPath } from "@/ui/form/directory-entry"

/** The field reports a path a moment after it was typed: whoever presses Enter at once means what the field shows. */
export function readTypedFolder(form: HTMLFormElement): string {
    return cleanPath(String(new FormData(form).get("destination") ?? ""))
}
