using Studio.Engine;

namespace Studio.Game;

/// <summary>Offers another word on the same day, for free, for gems or for a video.</summary>
public sealed class LetrixGameKeepPlayingDialog : LetrixWordDialog<LetrixGameKeepPlayingDialogParams>
{
    private const string Source = "letrix_play_again";

    /// <summary>Selects the kind of payment: "free", "coins" or "rv".</summary>
    public StateSwitch RvSwitch = null!;
    public TextLabel CoinCostText = null!;
    public TextLabel BodyText = null!;

    /// <summary>These parts reveal the word that wasn't found.</summary>
    public SceneObject MissedWord = null!;
    public List<LetrixGameBoardTile> CorrectWordTiles = [];
    public SceneObject Letters = null!;

    /// <summary>Returns true if the player takes the word.</summary>
    /// <param name="gameBoardEtid">The next board.</param>
    /// <param name="missedWord">The previous word if it wasn't found.</param>
    /// <param name="coinCost">The price of the next word.</param>
    /// <param name="requiresVideo">True if the next word must be paid for with a video.</param>
    public static Task<bool> Display(int gameBoardEtid, LetrixActiveBoardWord activeWord, string missedWord, int coinCost, bool requiresVideo) =>
        new LetrixGameKeepPlayingDialogParams
        {
            GameBoardEtid = gameBoardEtid,
            ActiveWord = activeWord,
            MissedWord = missedWord,
            CoinCost = coinCost,
            RequiresVideo = requiresVideo,
        }.Open();

    protected override void Show()
    {
        HeaderText.Text = Loc.alize(
            LocalizationSheet.Embedded, Parameters.DidWinPrevGame ? "letrix_gamescene_gameover_continue" : "letrix_lose_header");
        BodyText.Text = Loc.alize(Parameters.DidWinPrevGame ? "letrix_keep_playing_won" : "letrix_keep_playing_lost");
        MissedWord.SetActive(!Parameters.DidWinPrevGame);
        Letters.SetActive(Parameters.DidWinPrevGame);
        Spell(CorrectWordTiles, Parameters.MissedWord);
        CoinCostText.Text = StringUtils.FormatNumber(Parameters.CoinCost);
        RvSwitch.State = Parameters.CoinCost > 0 ? "coins" : Parameters.RequiresVideo ? "rv" : "free";
        CountDownTo(Parameters.ActiveWord as LetrixTimeLimitedWord);
    }

    private void OnPlayAgainClicked() => Take();

    private async Task OnPlayAgainRVClicked()
    {
        if (await WhileOpen(SpawnRewardedVideo.Watch(Source)))
        {
            await ServiceLocator.LetrixManager.OpenWord(Parameters.ActiveWord!, 0);
            Take();
        }
        else
        {
            Close();
        }
    }

    private async Task OnPlayAgainCoinsClicked()
    {
        if (!await ShopDialog.RequireGems(Parameters.CoinCost, Source))
        {
            return;
        }

        // The player has paid, and so gets the word even if the dialog is closed meanwhile.
        Parameters.Result = true;
        try
        {
            await ServiceLocator.LetrixManager.OpenWord(Parameters.ActiveWord!, Parameters.CoinCost);
        }
        catch
        {
            Parameters.Result = false;
            throw;
        }

        Close();
    }

    private void Take()
    {
        Parameters.Result = true;
        Close();
    }
}
