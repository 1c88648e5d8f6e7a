using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

// The next word: free, for gems or for a video.
public sealed partial class LetrixLeaderboardView
{
    private const string VideoSource = "letrix_play_again";

    /// <summary>"free", "pay", or "wait" when there is no word to play.</summary>
    public StateSwitch BottomSwitch = null!;
    public SceneObject PlayButtonRv = null!;
    public SceneObject PlayButtonCoins = null!;
    public TextLabel PlayButtonCoinsText = null!;

    private LetrixExtraBoard? _playableGame;
    private bool _isClicking;

    private int PlayableBoardEtid => _playableGame is { } board ? Letrix.GetGameBoardEtid(board.BoardLocEtid, Letrix.WordLocale) : 0;

    private void RenderBottom()
    {
        bool hasVideo = ServiceLocator.Ads.IsRewardedVideoAvailable();
        int cost = _playableGame?.CoinCost ?? 0;

        // Whoever has begun the word has paid for it.
        bool isPaid = _playableGame?.RequireRv != true
            || (Letrix.TryGetBoardWordState(PlayableBoardEtid, out var state) && state.LastStartTime is not null);
        BottomSwitch.State = _playableGame is null ? "wait" : isPaid ? "free" : cost > 0 || hasVideo ? "pay" : "wait";
        PlayButtonCoins.SetActive(cost > 0);
        PlayButtonCoinsText.Text = cost.ToString("N0", CultureInfo.CurrentCulture);
        PlayButtonRv.SetActive(hasVideo);
    }

    private Task OnPlayClicked() => Guard(Play);

    private Task OnPlayCoinsClicked() => Guard(async () =>
    {
        if (_playableGame is not { CoinCost: > 0 and var cost })
        {
            return;
        }

        if (GameState.Player.GetCoins(GameTime.Now) < cost)
        {
            await ShopDialog.Display(ShoppingContext.Coins, "letrix_leaderboard_play");
            return;
        }

        await GrantResourceCommand.Create(KnownETs.Coins, -cost, "letrix_extra_word", null).Enqueue();
        await Play();
    });

    private Task OnPlayRVClicked() => Guard(async () =>
    {
        if (await SpawnRewardedVideo.Spawn(new(VideoSource), VideoSource, null, -1, tryUseSkipIts: false) is { FinishedSuccessfully: true, ShouldReward: true })
        {
            await Play();
        }
    });

    private async Task Play()
    {
        if (PlayableBoardEtid is not 0 and var board)
        {
            await Letrix.BeginLetrixGame(board, "leaderboard_view", "", isProgressionQuest: false);
        }
    }

    /// <summary>One button at a time: nobody pays while a video for the same word is playing.</summary>
    private async Task Guard(Func<Task> click)
    {
        if (_isClicking)
        {
            return;
        }

        _isClicking = true;
        try
        {
            await click();
        }
        finally
        {
            _isClicking = false;
        }
    }
}
