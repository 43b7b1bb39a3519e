import type { PluginComponent } from "@/core/records/plugin-component"
import type { SampleWork } from "../library/sample-library"
import { create } from "./components"

type Work = Pick<SampleWork, "media">

/** Returns a component that shows the cover and title of an anime or manga, with a note. */
export const createWorkRow = ({ media }: Work, note: string, ...more: PluginComponent[]) =>
    create(
        "flex",
        { gap: 3, className: "items-center" },
        create("img", {
            src: media.coverImage.medium,
            className: "rounded-md object-cover",
            style: { width: "39px", height: "52px", flex: "none" },
        }),
        create(
            "div",
            { className: "min-w-0", style: { flex: 1 } },
            create("p", { className: "text-sm font-semibold truncate" }, media.title.userPreferred),
            create("p", { className: "text-sm text-muted" }, note),
        ),
        ...more,
    )

/** Like `createWorkRow`, but a click triggers a handler whose name contains the media ID, such as "open 1001". */
export const createWorkLink = (work: Work, note: string, ...more: PluginComponent[]) =>
    create(
        "div",
        {
            onClick: `open ${work.media.id}`,
            className: "cursor-pointer rounded-lg hover:bg-subtle",
            style: { padding: "6px", margin: "0 -6px" },
        },
        createWorkRow(work, note, ...more),
    )
