namespace Studio.Game;

// The chest next to the dice, which collects the points of each turn.
public sealed partial class GameScreenView
{
    public TurnProgressChestView TurnProgressChestView = null!;

    /// <summary>
    /// Shows how a banked turn fills the chest, and opens the chest when it is full. Its content was already granted with the turn.
    /// </summary>
    internal async Task HandleTurnProgressChest(MatchVisit visit, int score)
    {
        if ((score == 0 && !TurnProgressChestManager.HasUnseenChest) || !TurnProgressChestView.SceneObject.ActiveSelf || TurnProgressChestView.IsShowingTimer || GameState.Player.TurnProgressChestState is null)
        {
            return;
        }

        await visit.WhileHere(TurnProgressChestView.AnimateTurnProgress());
        await visit.WhileHere(TurnProgressChestManager.ShowUnseenChest());
        TurnProgressChestView.Render();
    }

    private void RenderChest()
    {
        if (Visit!.Match.IsClassicMatch)
        {
            TurnProgressChestView.Render();
        }
        else
        {
            TurnProgressChestView.SceneObject.SetActive(false);
        }
    }
}
