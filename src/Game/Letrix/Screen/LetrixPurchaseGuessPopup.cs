/*
 * Sells one extra guess, for gems or for a video, and reports the outcome through a task. Display
 * resets the state, chooses the offer and returns that task, which Close completes with whether a
 * guess was bought. Both ways of paying meet in PurchaseGuess. While _isBuying is set, Close does
 * nothing, so the result cannot be given before the purchase is settled.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Offers one more guess when all are used up. It is part of the game screen, so that the player still sees the board.</summary>
public sealed class LetrixPurchaseGuessPopup : Component
{
    private const string GuessVideo = "letrix_purchase_full_guess_rv";
    private const string CoinVideo = "letrix_purchase_guess_rv";

    public StateSwitch RvSwitch = null!;

    /// <summary>Offers gems for a video.</summary>
    public SceneObject RvContainer = null!;
    public TextLabel CostText = null!;
    public TextLabel RvCoinRewardText = null!;

    private LetrixActiveBoardWord _activeWord = new();
    /// <summary>
    /// Replaced on each Display, so every opening has its own answer.
    /// </summary>
    private TaskCompletionSource<bool> _promise = new();
    private bool _purchasedGuess;
    private bool _isBuying;

    public bool IsOpen => SceneObject.ActiveSelf;

    /// <summary>Returns true if the player has bought a guess.</summary>
    public Task<bool> Display(LetrixActiveBoardWord activeWord)
    {
        (_activeWord, _promise, _purchasedGuess) = (activeWord, new(), false);
        SceneObject.SetActive(true);
        var ads = ServiceLocator.Ads;
        // Only the first extra guess of a word can be free; without saved progress it does not
        // count as first.
        bool isFirst = ServiceLocator.LetrixManager.TryGetBoardWordState(activeWord, out var state) && state.ExtraGuesses == 0;
        bool isFree = isFirst && ads.IsHighCPMRewardedAdSlotReady();
        RvSwitch.State = isFree ? "rv" : "coins";
        // The gem video is an addition to the gem price, so it is hidden when the guess itself is
        // offered for a video.
        RvContainer.SetActive(!isFree && ads.IsRewardedVideoAvailable() && !ServiceLocator.Zomper.IsGemRvCapped());
        CostText.Text = StringUtils.FormatNumber(Cost);
        RvCoinRewardText.Text = StringUtils.FormatNumber(GameState.Player.Tuning.LetrixAdButtonCoinReward);
        return _promise.Task;
    }

    /// <summary>
    /// Leaves the task of Display unfinished; only Close answers it.
    /// </summary>
    public void Hide() => SceneObject.SetActive(false);

    public void OnEscapePressed() => Close();

    public void Close()
    {
        // The purchase counts even if the player closes the popup right after paying.
        if (!_isBuying)
        {
            Hide();
            // TrySetResult lets Close be called again without an exception; the first answer
            // stands.
            _promise.TrySetResult(_purchasedGuess);
        }
    }

    private int Cost => LetrixPurchaseExtraGuessCommand.GetExtraWordCost(GameState.Player, _activeWord);

    private Task OnPurchaseGuessCoins() => PurchaseGuess(payment: null);

    private async Task OnPurchaseGuessRv()
    {
        // The payment is disposed when this method ends, whether or not the guess was bought with
        // it.
        using var payment = await SpawnRewardedVideo.WatchOrSkip(GuessVideo);
        if (payment is not null)
        {
            await PurchaseGuess(payment);
        }
    }

    private async Task OnAdButton()
    {
        // Read once, so that the video, the grant and the animation use the same amount.
        int coins = GameState.Player.Tuning.LetrixAdButtonCoinReward;
        if (await SpawnRewardedVideo.Spawn(new("Coins"), CoinVideo, ET.GetName(KnownETs.Gems), coins, tryUseSkipIts: false) is { ShouldReward: true })
        {
            await PlayerCommand.EnqueueTogether(GrantResourceCommand.Create(KnownETs.Gems, coins, CoinVideo, null), IncrementRvGemCommand.Create());
            // The video just watched may have been the last one under the cap.
            RvContainer.Live()?.SetActive(!ServiceLocator.Zomper.IsGemRvCapped());
            await FlyUpText.Play(KnownETs.Gems, coins, 0, system: false);
        }
    }

    /// <param name="payment">The payment that replaces gems.</param>
    private async Task PurchaseGuess(VideoPayment? payment)
    {
        // Stops a second tap from buying twice, both during the purchase and after it.
        if (_isBuying || _purchasedGuess)
        {
            return;
        }

        if (ServiceLocator.LetrixManager.TryGetBoardWordState(_activeWord, out var state) && state.Finished)
        {
            // The next day has started meanwhile, and the word has been counted as lost.
            Close();
            return;
        }

        // A video payment skips the gem check. If the gems are not there, the popup stays open and
        // can be used again.
        if (payment is null && !await ShopDialog.RequireGems(Cost, "letrix_extra_guess"))
        {
            return;
        }

        _isBuying = true;
        try
        {
            // The commands of the payment go in together with the purchase; when paying with gems
            // there are none to add.
            await PlayerCommand.EnqueueTogether(
                [LetrixPurchaseExtraGuessCommand.Create(_activeWord.gameBoardEtid, _activeWord.dateOffset, isFree: payment is not null), .. payment?.Commands ?? []]);
            // Reached only when the commands went through. If they throw, this stays false and the
            // popup remains open.
            _purchasedGuess = true;
        }
        finally
        {
            _isBuying = false;
        }

        // Must come after _isBuying is cleared, or Close would do nothing and Display would never
        // get its answer.
        Close();
    }
}
