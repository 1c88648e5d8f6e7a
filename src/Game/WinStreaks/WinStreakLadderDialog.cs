using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A ladder that the player climbs by one rung for each consecutive win. After a defeat, they can pay to keep their streak, or start again from the
/// ground.
/// </summary>
public sealed class WinStreakLadderDialog : BaseDialog<WinStreakLadderDialogParams>
{
    private const string ShopSource = "replay_turn";
    private const int KeepStreakCost = 30;

    /// <summary>Number of visible rungs below the player's.</summary>
    private const int RungsBelow = 3;
    private const float SlideSeconds = 0.3f;
    private const float HopSeconds = 0.6f;

    /// <summary>
    /// Seconds before the dialog closes by itself when the player has nothing left to decide. The first time, they must close it themselves.
    /// </summary>
    private const float LastLookSeconds = 1.5f;

    /// <summary>The rungs from bottom to top. There must be at least two more than <see cref="RungsBelow"/>.</summary>
    public List<WinStreakLadderLevelUI> WinStreakLevels = [];

    /// <summary>"claim" if there is a prize, "continue", or "lost" with the options after a defeat.</summary>
    public StateSwitch ButtonsStateSwitch = null!;
    public RectTransform Ladder = null!;

    /// <summary>"happy" or "sad".</summary>
    public StateSwitch BirdStateSwitch = null!;
    public RectTransform Bird = null!;
    public TextLabel StreakText = null!;
    public TextLabel KeepStreakCostText = null!;
    public Particles Burst = null!;

    private readonly OneAtATime _prizes = new();
    private int _streak;
    private bool _isNew;
    private WinStreakLadderLevelUI? _currentLevel;

    /// <summary>
    /// Returns true if the match has extended or broken a streak that the player should see. Because ends of matches can be seen late, a lost streak
    /// is only shown if it is still the last one lost and longer than the current one. It isn't shown to players who have never seen the ladder.
    /// </summary>
    public static bool ShouldShow(MatchEndSummary end) =>
        !ServiceLocator.UXScripts.IsScriptActive
        && end.Brought.WinStreak > 0
        && ((end.outcome == MatchEndSummary.Outcome.Won && !WinStreakLadderManager.IsToldInPassing(end))
            || (end.outcome == MatchEndSummary.Outcome.Lost
                && end.Brought.WinStreak >= WinStreakLadderManager.ShortestStreak
                && Feature.IsUnlocked(KnownETs.FeatureWinStreakLadder)
                && FtueUnlockingFeaturesManager.HasMet(KnownETs.FeatureWinStreakLadder)
                && GameState.Player.PlayerStats is { } stats && stats.PrevWinStreak == end.Brought.WinStreak && stats.CurrentWinStreak < end.Brought.WinStreak));

    /// <summary>Completes when the player continues.</summary>
    /// <param name="matchWon">True if the streak has grown, false if it was lost.</param>
    /// <param name="streak">The length of the streak.</param>
    /// <param name="prize">The prize that was granted for this length.</param>
    /// <param name="hasRunOut">Whether the match was lost because the player was away too long.</param>
    public static Task<bool> Display(bool matchWon, int streak, IReadOnlyList<Grant> prize, bool hasRunOut = false) =>
        new WinStreakLadderDialogParams { HasRunOut = hasRunOut, MatchWon = matchWon, Streak = streak, Prize = prize, Flight = new(prize) }.Open();

    protected override void Show()
    {
        _isNew = Parameters.MatchWon && !FtueUnlockingFeaturesManager.HasMet(KnownETs.FeatureWinStreakLadder);
        FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureWinStreakLadder);
        KeepStreakCostText.Text = StringUtils.FormatNumber(KeepStreakCost);
        _streak = Parameters.Streak;
        ShowRungs();
        StreakText.Text = _isNew ? Loc.alize("streak_first") : Count(Parameters.MatchWon ? "streak_won" : Parameters.HasRunOut ? "streak_run_out" : "streak_lost", _streak);
        ButtonsStateSwitch.State = !Parameters.MatchWon ? "lost" : Prize.Count > 0 ? "claim" : "continue";
        BirdStateSwitch.State = Parameters.MatchWon ? "happy" : "sad";
        PlaceBird(Parameters.MatchWon ? _streak - 1 : _streak);
        if (Parameters.MatchWon)
        {
            Climb().WrapErrors();
        }
    }

    /// <summary>The prize that was granted for this length of the streak. Usually empty.</summary>
    public IReadOnlyList<Grant> Prize => Parameters.Prize;

    /// <summary>Shows the prize of the current rung, then closes the dialog.</summary>
    public Task ShowPrize() => _prizes.Run(async () =>
    {
        await _currentLevel!.ShowPrize();
        Close();
    });

    private int FirstRung => Math.Max(_streak - RungsBelow, 1);

    /// <summary>Returns a text about a number of wins. There is a separate text for a single win.</summary>
    internal static string Count(string key, int streak) =>
        Loc.alize(streak == 1 ? key + "_single" : key, "num", StringUtils.FormatNumber(streak));

    /// <summary>The lowest rung is hidden while the player is on the ground.</summary>
    private int HiddenRungs => _streak < 2 ? 1 : 0;

    private void ShowRungs()
    {
        // Includes the rung above the visible ones. Otherwise the prize of the highest visible rung would be missing.
        var rewards = ServiceLocator.WinStreakLadder.GetWinStreakRewards(FirstRung, FirstRung + WinStreakLevels.Count);
        int level = FirstRung;
        for (int i = 0; i < WinStreakLevels.Count; i++)
        {
            var rung = WinStreakLevels[i];
            rung.ClearDisplayedReward();
            rung.SceneObject.SetActive(i >= HiddenRungs);
            if (i < HiddenRungs)
            {
                continue;
            }

            _currentLevel = level == _streak ? rung : _currentLevel;
            rung.SetLevelCompleted(_streak, level, Parameters.MatchWon && _streak > 0);
            if (rewards.Find(reward => reward.TargetWinStreak == level) is { } reward)
            {
                rung.SetReward(this, reward, _streak, Parameters.MatchWon);
            }

            level++;
        }
    }

    /// <summary>Returns the bird's position beside the rung of a streak; 0 is the ground.</summary>
    private Vector3 PlaceOf(int streak)
    {
        int index = streak - FirstRung + HiddenRungs;
        return WinStreakLevels[Math.Clamp(index, 0, WinStreakLevels.Count - 1)].BirdPlace.Position;
    }

    private void PlaceBird(int streak) => Bird.Position = PlaceOf(streak);

    private async Task Climb()
    {
        await Wait(0.5);
        ServiceLocator.Sound.PlayClip("GiftWoosh");
        Bird.MoveWorldTo(PlaceOf(_streak), HopSeconds).Ease(Ease.OutBack);
        await Wait(HopSeconds / 2);
        _currentLevel!.AnimateLevelWon();
        ServiceLocator.Sound.PlayClip(Prize.Count > 0 ? "CollectionLevelReward" : "StarAppear");
        Burst.Transform.Position = _currentLevel.Transform.Position;
        Burst.Play();
        if (Prize.Count == 0 || !_currentLevel.HasReward)
        {
            await LookAndClose();
        }
    }

    private async Task OnKeepStreakButtonClick()
    {
        if (!await ShopDialog.RequireGems(KeepStreakCost, ShopSource))
        {
            return;
        }

        ButtonsStateSwitch.State = null;

        // Wins since the lost match are added to the restored streak.
        int kept = _streak + GameState.Player.PlayerStats.CurrentWinStreak;
        await KeepLadderWinStreakCommand.Create(kept, KeepStreakCost).Enqueue();
        if (!IsClosed)
        {
            ServiceLocator.Sound.PlayClip("CollectionLevelReward");
            StreakText.Text = Count("streak_kept", kept);
            BirdStateSwitch.State = "happy";
            Burst.Transform.Position = Bird.Position;
            Burst.Play();
            await LookAndClose();
        }
    }

    /// <summary>Slides the old ladder out, and a new one in. It starts at the ground, or at the wins since the lost match.</summary>
    private async Task OnStartFromZeroButtonClick()
    {
        ButtonsStateSwitch.State = null;
        float place = Ladder.AnchoredPosition.X;
        float way = Ladder.SceneObject.Parent!.Transform.Width;
        ServiceLocator.Sound.PlayClip("GiftWoosh");
        Ladder.MoveXTo(place + way, SlideSeconds).Ease(Ease.InCubic);
        await Wait(SlideSeconds);
        _streak = GameState.Player.PlayerStats.CurrentWinStreak;
        _currentLevel = null;
        ShowRungs();
        PlaceBird(_streak);
        BirdStateSwitch.State = "happy";
        StreakText.Text = Loc.alize("streak_anew");
        Ladder.AnchoredPosition = Ladder.AnchoredPosition with { X = place - way };
        Ladder.MoveXTo(place, SlideSeconds).Ease(Ease.OutCubic);
        await LookAndClose();
    }

    private async Task LookAndClose()
    {
        ButtonsStateSwitch.State = "continue";
        if (!_isNew)
        {
            await Wait(LastLookSeconds);
            Close();
        }
    }
}
