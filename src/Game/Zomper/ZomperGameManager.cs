namespace Studio.Game;

/// <summary>The dice game: its rules, and the methods that open a match.</summary>
public sealed partial class ZomperGameManager
{
    private static readonly Logger _log = Logger.For<ZomperGameManager>();

    /// <summary>The match that is open on the table, set as soon as the match begins to open. Null if there is none.</summary>
    public string? MatchAtTable { get; set; }

    /// <summary>Forces bots to win (1) or lose (2), for developers. Has no effect in release builds.</summary>
    public static int DebugForceBotOutcome
    {
        get => GameConstants.IsReleaseBuild ? 0 : GameApp.Current.Preferences.GetInt(nameof(DebugForceBotOutcome));
        set => GameApp.Current.Preferences.SetInt(nameof(DebugForceBotOutcome), value);
    }
}
