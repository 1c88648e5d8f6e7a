using Studio.Engine;

namespace Studio.Game;

// Help that gems buy.
public sealed partial class LetrixGameScreen
{
    private const string PowerUpSource = "letrix_powerup";
    private const double RestSeconds = 0.8;
    private const string VideoSource = "waiting_rv";

    public TextLabel PowerupRemoveLetterCost = null!;
    public TextLabel PowerupHighlightLetterCost = null!;
    public TextLabel PowerupRevealLetterCost = null!;
    public TextLabel PowerupRvGem = null!;
    public Button PowerupRVButton = null!;

    private void RefreshPowerupBar()
    {
        PowerupRemoveLetterCost.Text = GetPrice(KnownETs.LetrixPowerupRemove);
        PowerupHighlightLetterCost.Text = GetPrice(KnownETs.LetrixPowerupHighlight);
        PowerupRevealLetterCost.Text = GetPrice(KnownETs.LetrixPowerupShow);
        PowerupRVButton.SceneObject.SetActive(ServiceLocator.Ads.IsRewardedVideoAvailable() && !ServiceLocator.Zomper.IsGemRvCapped());
        PowerupRvGem.Text = "×" + StringUtils.FormatNumber(GameState.Player.Tuning.WaitingRvGemAmount);
    }

    private static string GetPrice(int etid) => StringUtils.FormatNumber(Letrix.GetPowerupCost(etid));

    private Task OnLetrixRemoveClicked() => ActivePowerUp(KnownETs.LetrixPowerupRemove);

    private Task OnLetrixHighlightClicked() => ActivePowerUp(KnownETs.LetrixPowerupHighlight);

    private Task OnLetrixCorrectClicked() => ActivePowerUp(KnownETs.LetrixPowerupShow);

    /// <summary>A hasty second tap buys nothing more.</summary>
    private async Task ActivePowerUp(int etid)
    {
        await UsePowerUp(etid);
        await Wait(RestSeconds);
    }

    private async Task UsePowerUp(int etid)
    {
        if (InputDisabled || GameBoard.InputDisabled || WordState is not { Finished: false })
        {
            return;
        }

        if (Letrix.GetPossibleHints(etid, _activeWord, Keyboard.AllLetters, _keyboardLetterStates).Count == 0)
        {
            ShowMessage(NoHintMessage);
            return;
        }

        InputDisabled = true;
        try
        {
            if (Letrix.CanPayPowerUp(etid))
            {
                await ShowHints(await WhileHere(Letrix.UsePowerUp(etid, _activeWord, Keyboard.AllLetters, _keyboardLetterStates)));
            }
            else
            {
                await ShopDialog.Display(ShoppingContext.Coins, PowerUpSource);
            }
        }
        finally
        {
            InputDisabled = false;
        }
    }

    private async Task ShowHints(List<LetrixHint> hints)
    {
        ServiceLocator.Sound.PlayClip("StarAppear");
        foreach (var hint in hints)
        {
            if (hint.Index >= 0)
            {
                await WhileHere(GameBoard.SetLetterLocked(hint.Index, animate: true));
            }

            RaiseLetterState(hint.Letter, hint.State);
            Keyboard.PlayFound(hint.Letter);
        }

        Keyboard.UpdateLetterStates(_keyboardLetterStates);
        Keyboard.SetEnterEnabled(GameBoard.CanSubmitWord);
        if (GameBoard.AreAllLettersLockedIn())
        {
            await SubmitWord();
        }
    }

    /// <summary>Gives gems for a video, a few times a day.</summary>
    private async Task OnRvClicked()
    {
        if (await SpawnRewardedVideo.Watch(VideoSource))
        {
            int gems = GameState.Player.Tuning.WaitingRvGemAmount;
            var results = await PlayerCommand.EnqueueTogether(
                GrantResourceCommand.Create(KnownETs.Gems, gems, VideoSource, null), IncrementRvGemCommand.Create());
            RefreshPowerupBar();
            await IAPCelebrationDialog.Display(results[0].Given, isSystemDialog: false);
        }
    }
}
