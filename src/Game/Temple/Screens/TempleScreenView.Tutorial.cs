/*
 * Shows the digging dialog, then points a hand at a tile above a two-cell gem and waits until
 * OnTileSelected completes _tutorialPromise.
 */
namespace Studio.Game;

// The first visit: explains digging and guides the player to the first gem.
public sealed partial class TempleScreenView
{
    private async Task BeginTutorial()
    {
        // Saved before the dialog opens, so a tutorial that is broken off doesn't start again.
        await SetFlagCommand.Create(TutorialFlag, 1).Enqueue();
        await WhileHere(TempleTutorialDialog.Display());
        if (_layout.Gems.FirstOrDefault(gem => gem.Width * gem.Height == 2) is not { } gem || _board is null || !Temple.IsActive)
        {
            return;
        }

        TutorialHand.Position = _board.TileAt(gem.Row, gem.Column).Transform.Position;
        TutorialContainer.SetActive(true);
        _tutorialPromise = new TaskCompletionSource();
        await WhileHere(_tutorialPromise.Task);
        _tutorialPromise = null;
        TutorialContainer.SetActive(false);
        TempleManager.LogTempleFtueComplete();
    }
}
