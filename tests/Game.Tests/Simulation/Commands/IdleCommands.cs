namespace Studio.Game.Tests;

/// <summary>Command records that aren't implemented, in the order of the schema. No feature sends them.</summary>
internal static class IdleCommands
{
    public static readonly string[] Names =
    [
        "RevealLetterCommand",
        "BeginDailyPuzzleCommand",
        "CompleteDailyPuzzleCommand",
        "ZomperSeasonsMatchFinishedCommand",
    ];
}
