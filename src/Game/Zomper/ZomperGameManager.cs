namespace Studio.Game;

/// <summary>The dice game: its rules, and the ways into a match.</summary>
public sealed partial class ZomperGameManager
{
    private static readonly Logger _log = Logger.For<ZomperGameManager>();

    /// <summary>The match that the player has before him, from the moment in which it is opened.</summary>
    public string? MatchAtTable { get; set; }

    /// <summary>Developers make bots win with 1 and lose with 2. It does nothing in a release.</summary>
    public static int DebugForceBotOutcome
    {
        get => GameConstants.IsReleaseBuild ? 0 : GameApp.Current.Preferences.GetInt(nameof(DebugForceBotOutcome));
        set => GameApp.Current.Preferences.SetInt(nameof(DebugForceBotOutcome), value);
    }
}
