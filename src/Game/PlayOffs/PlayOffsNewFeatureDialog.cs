namespace Studio.Game;

/// <summary>Announces the play-offs, and opens the events tab, where they are found from now on.</summary>
public sealed class PlayOffsNewFeatureDialog : FeatureUnlockedDialog
{
    private void OnOkClicked()
    {
        Close();
        LobbyScreenView.Current?.EventsTabButton?.OnClicked();
    }
}
