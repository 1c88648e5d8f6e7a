namespace Studio.Game;

/// <summary>The headline above the finished matches, with a button that clears them away.</summary>
public sealed class LobbyCompletedHeaderCellView : LobbyHeaderCellView
{
    private async Task OnTrashClicked()
    {
        await ClearLocalBotMatchesCommand.Create().Enqueue();
        GetComponentInParent<LobbyScrollerView>()?.SetMatchesDirty();
    }
}
