namespace Studio.Game;

/// <summary>Tells that the play-offs have opened, and leads to the events, where they are found from now on.</summary>
public sealed class PlayOffsNewFeatureDialog : FeatureUnlockedDialog
{
    private void OnOkClicked()
    {
        Close();
        LobbyScreenView.Current?.EventsTabButton?.OnClicked();
    }
}
