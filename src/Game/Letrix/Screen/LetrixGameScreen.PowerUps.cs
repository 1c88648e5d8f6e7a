/*
 * Lets the player spend on hints for the current word, or watch a video for gems. Each power-up
 * button goes through ActivePowerUp to UsePowerUp, which checks that a hint exists, then either
 * pays and hands the hints to ShowHints or opens the shop. ShowHints updates board and keyboard,
 * and submits the word once its letters are all locked in. InputDisabled, shared with the guessing
 * code, keeps a power-up and a guess from overlapping.
 */
using Studio.Engine;

namespace Studio.Game;

// Uses and sells power-ups.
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

    /// <summary>The gems for watching a video, or 0. The last video of the day may have been watched elsewhere since this was drawn.</summary>
    private readonly ShownTerms<int> _gemVideo;

    /// <summary>
    /// The offer is 0 when no video is available or the gem cap is reached, and that hides the
    /// button.
    /// </summary>
    public LetrixGameScreen() => _gemVideo = new(
        static () => ServiceLocator.Ads.IsRewardedVideoAvailable() && !ServiceLocator.Zomper.IsGemRvCapped() ? GameState.Player.Tuning.WaitingRvGemAmount : 0,
        gems =>
        {
            PowerupRVButton.SceneObject.SetActive(gems > 0);
            PowerupRvGem.Text = "×" + StringUtils.FormatNumber(gems);
        });

    private void RefreshPowerupBar()
    {
        PowerupRemoveLetterCost.Text = GetPrice(KnownETs.LetrixPowerupRemove);
        PowerupHighlightLetterCost.Text = GetPrice(KnownETs.LetrixPowerupHighlight);
        PowerupRevealLetterCost.Text = GetPrice(KnownETs.LetrixPowerupShow);
        _gemVideo.Draw();
    }

    private static string GetPrice(int etid) => StringUtils.FormatNumber(Letrix.GetPowerupCost(etid));

    private Task OnLetrixRemoveClicked() => ActivePowerUp(KnownETs.LetrixPowerupRemove);

    private Task OnLetrixHighlightClicked() => ActivePowerUp(KnownETs.LetrixPowerupHighlight);

    private Task OnLetrixCorrectClicked() => ActivePowerUp(KnownETs.LetrixPowerupShow);

    /// <summary>Ignores a hasty second tap, so that nothing more is bought.</summary>
    private async Task ActivePowerUp(int etid)
    {
        await UsePowerUp(etid);
        // The pause also follows a power-up that did nothing, so the returned task always lasts at
        // least this long unless UsePowerUp throws.
        await Wait(RestSeconds);
    }

    private async Task UsePowerUp(int etid)
    {
        // A missing WordState fails this pattern just as a finished one does, so nothing can be
        // bought for a word without saved progress.
        if (InputDisabled || GameBoard.InputDisabled || WordState is not { Finished: false })
        {
            return;
        }

        // Comes before the payment check, so that nobody pays or is sent to the shop when there is
        // nothing left to reveal.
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
            // A negative index stands for a hint without a place in the word: it only changes the
            // keyboard.
            if (hint.Index >= 0)
            {
                await WhileHere(GameBoard.SetLetterLocked(hint.Index, animate: true));
            }

            RaiseLetterState(hint.Letter, hint.State);
            Keyboard.PlayFound(hint.Letter);
        }

        Keyboard.UpdateLetterStates(_keyboardLetterStates);
        Keyboard.SetEnterEnabled(GameBoard.CanSubmitWord);
        // With every letter locked there is nothing left to type. SubmitWord is called directly
        // because OnKeyEnter would return at once: UsePowerUp still holds InputDisabled.
        if (GameBoard.AreAllLettersLockedIn())
        {
            await SubmitWord();
        }
    }

    /// <summary>Gives gems for a video, a few times a day.</summary>
    private async Task OnRvClicked()
    {
        // The amount that Hold hands out is the one paid, not a fresh reading of the tuning.
        if (_gemVideo.Hold(out int gems) && gems > 0)
        {
            await SpawnRewardedVideo.ForGems(VideoSource, gems);
            _gemVideo.Draw();
        }
    }
}
