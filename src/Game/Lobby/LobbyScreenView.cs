namespace Studio.Game;

/// <summary>The screen that the player comes home to. So far it shows the sample lobby.</summary>
public sealed class LobbyScreenView : ScreenView
{
    /// <summary>Nothing lies behind the lobby: the back key asks whether to quit.</summary>
    public override bool OnEscapePressed() => false;
}
