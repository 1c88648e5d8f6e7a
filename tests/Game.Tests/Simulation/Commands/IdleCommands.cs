namespace Studio.Game.Tests;

/// <summary>The command records that do nothing, in the envelope's order: no feature sends them, and they never execute.</summary>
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
