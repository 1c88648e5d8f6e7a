using Studio.Engine;

namespace Studio.Game;

// Help that is bought on the board.
public sealed partial class LetrixGameScreen
{
    public SceneObject PowerupBar = null!;
    public TextLabel PowerupRemoveLetterCost = null!;
    public TextLabel PowerupHighlightLetterCost = null!;
    public TextLabel PowerupRevealLetterCost = null!;

    private void RefreshPowerupBar()
    {
        PowerupBar.SetActive(true);
        PowerupRemoveLetterCost.Text = Format(Letrix.GetPowerupCost(KnownETs.LetrixPowerupRemove));
        PowerupHighlightLetterCost.Text = Format(Letrix.GetPowerupCost(KnownETs.LetrixPowerupHighlight));
        PowerupRevealLetterCost.Text = Format(Letrix.GetPowerupCost(KnownETs.LetrixPowerupShow));
    }

    private Task OnLetrixRemoveClicked() => Alone(() => ActivePowerUp(KnownETs.LetrixPowerupRemove));

    private Task OnLetrixHighlightClicked() => Alone(() => ActivePowerUp(KnownETs.LetrixPowerupHighlight));

    private Task OnLetrixCorrectClicked() => Alone(() => ActivePowerUp(KnownETs.LetrixPowerupShow));

    private async Task ActivePowerUp(int resourceEtid)
    {
        if (!CanType || _activeWord is not { } word || Letrix.GetPossibleHints(resourceEtid, word, Keyboard.AllLetters, _keyboardLetterStates).Count == 0)
        {
            return;
        }

        if (!Letrix.CanPayPowerUp(resourceEtid))
        {
            await ShopDialog.Display(ShoppingContext.Coins, "letrix_powerup");
            return;
        }

        foreach (var hint in await Letrix.UsePowerUp(resourceEtid, word, Keyboard.AllLetters, _keyboardLetterStates))
        {
            if (hint.Index >= 0)
            {
                await GameBoard.SetLetterLocked(hint.Index, animate: true);
            }

            UpdateKeyboardLetterStates(hint.Letter, [hint.State]);
        }

        if (GameBoard.AreAllLettersLockedIn)
        {
            await SubmitWord();
        }
    }
}
