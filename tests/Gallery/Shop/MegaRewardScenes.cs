/*
 * Opens the offer dialog or the personalization questions over the lobby, with fixed sample
 * content. The two offer scenes differ only in the look that Open wraps in a single reward.
 * Answered builds on Questions and fills in the form with simulated touches.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>Offers from other companies, and the questions that are used to select them.</summary>
public static class MegaRewardScenes
{
    /// <summary>The offer's picture can't be loaded.</summary>
    public static void Offer() => Open(new("", "#3A78F5", "Learn a language", "Ten minutes a day are enough. The first week is free.", "Try it", "An offer of our partner. Its terms apply."));

    public static void LongOffer() => Open(new(
        "",
        "",
        "Get the card that gives you something back whenever you pay",
        "No yearly fee, no small print, and a welcome gift for everybody who signs up before the end of the month.",
        "Sign up and get the gift",
        "Only for people of 18 and above. One gift for each household. The partner decides who gets the card, and may end this at any time."));

    public static void Questions() => SampleGame.OverLobby(() => MegaRewardsPersonalizationDialog.Display().WrapErrors());

    public static async Task Answered()
    {
        Questions();
        await Touch.Wait(1);
        await Touch.Click("GenderOptions");
        // The click on the input comes before the typing, so that the digits go there.
        await Touch.Click("AgeInput");
        await Touch.Type("34");
    }

    /// <summary>
    /// Returns no task, so SceneCatalog.Open goes on to its steps without waiting for the dialog to
    /// close.
    /// </summary>
    private static void Open(MegaRewardCreative look) => SampleGame.OverLobby(() => MegaRewardsOfferDialog.Display(
        new([new MegaReward("1", "sample", "https://partner.example", "", look)], new("League", "1", true))).WrapErrors());
}
