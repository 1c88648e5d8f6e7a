using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The ladder that the player climbs with each win in a row. After a lost match it can be bought back, or begins anew.</summary>
public sealed class WinStreakLadderDialog : BaseDialog<WinStreakLadderDialogParams>
{
    private const string ShopSource = "replay_turn";
    private const int KeepStreakCost = 30;

    /// <summary>The rungs in sight below the player's.</summary>
    private const int RungsBelow = 3;
    private const float SlideSeconds = 0.3f;
    private const float HopSeconds = 0.6f;

    /// <summary>Whoever has nothing more to decide sees how far the ladder goes, and needs no tap to go on, unless it is the first time.</summary>
    private const float LastLookSeconds = 1.5f;

    /// <summary>The rungs, from the bottom. There must be more than those below the player's and the next one.</summary>
    public List<WinStreakLadderLevelUI> WinStreakLevels = [];

    /// <summary>"claim" while a prize waits, "continue", or "lost" with the ways on.</summary>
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
    /// Whether a match has made or broken a streak. The player may see its end after others: a lost streak is told as long as it is the last one
    /// and would be longer than that of today. Nobody meets the ladder by a loss.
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

    /// <summary>Ends when the player goes on.</summary>
    /// <param name="matchWon">The streak has grown; else it is broken.</param>
    /// <param name="streak">Its length.</param>
    /// <param name="prize">What the player has been given for the streak's length.</param>
    /// <param name="hasRunOut">The player has not lost the match at the table, but was away too long.</param>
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

    /// <summary>What the player has got for the streak's length; empty for most.</summary>
    public IReadOnlyList<Grant> Prize => Parameters.Prize;

    /// <summary>Shows the prize of the rung that was reached. Whoever has seen it has seen the ladder, too.</summary>
    public Task ShowPrize() => _prizes.Run(async () =>
    {
        await _currentLevel!.ShowPrize();
        Close();
    });

    private int FirstRung => Math.Max(_streak - RungsBelow, 1);

    /// <summary>A text about a number of wins; for one there is a text of its own.</summary>
    internal static string Count(string key, int streak) =>
        Loc.alize(streak == 1 ? key + "_single" : key, "num", StringUtils.FormatNumber(streak));

    /// <summary>The lowest rung is hidden while the player still stands on the ground.</summary>
    private int HiddenRungs => _streak < 2 ? 1 : 0;

    private void ShowRungs()
    {
        // Up to the rung above the highest, whose own prize is left out else.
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

    /// <summary>The place beside the rung of a streak; 0 is the ground.</summary>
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

        // Who has won since goes on with all of it.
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

    /// <summary>The old ladder leaves, and one comes that stands on the ground.</summary>
    private async Task OnStartFromZeroButtonClick()
    {
        ButtonsStateSwitch.State = null;
        float place = Ladder.AnchoredPosition.X;
        float way = Ladder.SceneObject.Parent!.Transform.Width;
        ServiceLocator.Sound.PlayClip("GiftWoosh");
        Ladder.MoveXTo(place + way, SlideSeconds).Ease(Ease.InCubic);
        await Wait(SlideSeconds);
        _streak = 0;
        _currentLevel = null;
        ShowRungs();
        PlaceBird(0);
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
