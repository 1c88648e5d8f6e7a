namespace Studio.Game.Tests;

/// <summary>The command records that do nothing yet, in the envelope's order. The list only gets shorter.</summary>
internal static class CommandsToCome
{
    public static readonly string[] Names =
    [
        // No feature sends these four, and they never execute.
        "RevealLetterCommand",
        "BeginDailyPuzzleCommand",
        "CompleteDailyPuzzleCommand",
        "ZomperSeasonsMatchFinishedCommand",

        "RewardedAppDetailsCommand",
        "RewardedAppOfferCelebratedCommand",
        "RewardedAppInitCommand",
        "RewardedIncrementProgressiveLtvCommand",
        "RewardedInitProgressiveLtvCommand",
    ];
}
