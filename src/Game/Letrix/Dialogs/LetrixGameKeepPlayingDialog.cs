using Studio.Engine;

namespace Studio.Game;

/// <summary>Offers another word on the same day: free, for gems or for a video.</summary>
public sealed class LetrixGameKeepPlayingDialog : LetrixWordDialog<LetrixGameKeepPlayingDialogParams>
{
    private const string Source = "letrix_play_again";

    /// <summary>Shows what is asked: "free", "coins" or "rv".</summary>
    public StateSwitch RvSwitch = null!;
    public TextLabel CoinCostText = null!;
    public TextLabel BodyText = null!;

    /// <summary>Tell the word that was missed.</summary>
    public SceneObject MissedWord = null!;
    public List<LetrixGameBoardTile> CorrectWordTiles = [];
    public SceneObject Letters = null!;

    /// <summary>True when the player takes the word.</summary>
    /// <param name="gameBoardEtid">The next board.</param>
    /// <param name="missedWord">The word before, if it wasn't found.</param>
    /// <param name="coinCost">What the next one costs.</param>
    /// <param name="requiresVideo">A video is asked for the next one.</param>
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

        // Whoever pays gets the word, also when they close the dialog meanwhile.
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
