namespace Studio.Game;

/// <summary>The rules of the dice game.</summary>
public sealed partial class ZomperGameManager
{
    /// <summary>Developers make bots win with 1 and lose with 2.</summary>
    public static int DebugForceBotOutcome =>
        GameConstants.IsReleaseBuild ? 0 : GameApp.Current.Preferences.GetInt(nameof(DebugForceBotOutcome));
}
