import { render } from "@testing-library/react"
import { Provider } from "jotai"
import { expect, test } from "vitest"
import { appStore } from "../state/app-store"
import { serverStatusAtom } from "../state/server-status"
import { CustomBackgroundImage } from "./custom-background-image"

test("shows the user's image with the opacity from the settings", () => {
    appStore.set(serverStatusAtom, {
        themeSettings: {
            libraryScreenCustomBackgroundImage: "sea.jpg",
            libraryScreenCustomBackgroundOpacity: 30,
        },
    })
    render(
        <Provider store={appStore}>
            <CustomBackgroundImage />
        </Provider>,
    )
    const image = document.querySelector<HTMLElement>("[data-custom-background-image-cover]")
    expect(image?.style.backgroundImage).toContain("sea.jpg")
    expect(image?.style.opacity).toBe("0.3")
})
