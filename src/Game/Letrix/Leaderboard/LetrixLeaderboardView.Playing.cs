using Studio.Engine;

namespace Studio.Game;

// Starts the next word, for free, for gems or for a video.
public sealed partial class LetrixLeaderboardView
{
    private const string VideoSource = "letrix_play_again";

    /// <summary>"free", "pay", or "wait" if there is no word to play.</summary>
    public StateSwitch BottomSwitch = null!;
    public SceneObject PlayButtonRv = null!;
    public SceneObject PlayButtonCoins = null!;
    public TextLabel PlayButtonCoinsText = null!;

    /// <summary>Allows only one payment at a time, so that nobody pays gems while a video for the same word is playing.</summary>
    private readonly OneAtATime _taps = new();

    private (LetrixExtraBoard Board, LetrixActiveBoardWord Word)? _next;

    private void RenderBottom()
    {
        int cost = _next?.Board.CoinCost ?? 0;
        BottomSwitch.State = _next is not { Board: var board, Word: var word } ? "wait" : Letrix.IsFree(board, word) ? "free" : "pay";
        PlayButtonCoins.SetActive(cost > 0);
        PlayButtonCoinsText.Text = StringUtils.FormatNumber(cost);
        PlayButtonRv.SetActive(ServiceLocator.Ads.IsRewardedVideoAvailable());
    }

    private Task OnPlayClicked() => _taps.Run(Play);

    private Task OnPlayCoinsClicked() => _taps.Run(async () =>
    {
        if (_next is not { Board.CoinCost: > 0 and var cost, Word: var word })
        {
            return;
        }

        if (!await ShopDialog.RequireGems(cost, "letrix_leaderboard_play"))
        {
            return;
        }

        await Letrix.OpenWord(word, cost);
        await Play();
    });

    private Task OnPlayRVClicked() => _taps.Run(async () =>
    {
        if (await SpawnRewardedVideo.Watch(VideoSource)
            && _next is { Word: var word })
        {
            await Letrix.OpenWord(word, 0);
            await Play();
        }
    });

    private async Task Play()
    {
        if (_next is { Word.gameBoardEtid: var board })
        {
            await Letrix.BeginLetrixGame(board, "leaderboard_view", "", isProgressionQuest: false);
        }
    }
}
