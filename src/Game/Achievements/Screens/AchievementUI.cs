using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows an achievement or goal with its progress and rewards. A button claims the rewards or starts a suitable activity.</summary>
public sealed class AchievementUI : AchievementCell
{
    public Picture IconImage = null!;
    public TextLabel? NameText;
    public TextLabel DescriptionText = null!;
    public ProgressBar Progress = null!;
    public List<RewardLineItem> RewardItems = [];

    /// <summary>"claim", "play", "video", "open", "none" or "complete".</summary>
    public StateSwitch State = null!;

    /// <summary>One star for each tier, shown once the tier is claimed.</summary>
    public List<SceneObject>? Stars;

    /// <summary>The number of the next tier, starting with "1".</summary>
    public StateSwitch? Rank;

    /// <summary>Shown when the player sees the goal for the first time.</summary>
    public SceneObject? NewMark;
    public TextLabel? VideoGems;
    public Particles? Burst;

    private AchievementUICellData _data = null!;

    public EntityTemplate Achievement => _data.Achievement!;

    public override void Setup(AchievementUICellData data)
    {
        _data = data;
        var progress = AchievementsManager.Of(Achievement);
        var presentation = progress.Component.Presentation;
        int goal = progress.CurrentGoalScore;
        IconImage.SafeSetIcon(presentation.Icon).WrapErrors();
        NameText.SafeSetText(Loc.alize(presentation.Name));
        DescriptionText.Text = progress.Describe();
        Progress.GlideTo(progress.IsComplete ? goal : Math.Min(progress.Score, goal), goal, (Achievement.EntityTemplateId, progress.TierIndex));
        RewardLineItem.RenderAll(RewardItems, progress.IsComplete ? [] : progress.CurrentGoal.Rewards.OfUse(GameState.Player, GameTime.Now));

        for (int i = 0; i < (Stars?.Count ?? 0); i++)
        {
            Stars![i].SetActive(i < progress.TierIndex);
        }

        Rank.SafeSetState((Math.Min(progress.TierIndex, progress.TierCount) + 1).ToString(CultureInfo.InvariantCulture));
        State.State = GetState(progress, presentation.ClickAction);
        if (State.State == "none" && presentation.ClickAction == "letrix")
        {
            ShowWayToWord().WrapErrors();
        }

        VideoGems.SafeSetText("×" + StringUtils.FormatNumber(GameState.Player.Tuning.WaitingRvGemAmount));
        if (NewMark is not null)
        {
            NewMark.SetActive(progress is { IsClaimable: false, IsComplete: false } && !AchievementsManager.HasAchievementBeenSeen(Achievement));
            AchievementsManager.SetAchievementSeen(Achievement);
        }
    }

    /// <summary>Claims the reached tier and lets its rewards fly to the purses.</summary>
    /// <param name="level">Where experience flies to, or null for the default.</param>
    public async Task BeginClaim(RectTransform? level)
    {
        if (await ServiceLocator.Achievements.ClaimAchievementTierRewards(Achievement) is not { } given)
        {
            return;
        }

        var flight = new RewardFlight(given);
        if (level is not null)
        {
            flight.Targets[KnownETs.Xp] = level;
        }

        ServiceLocator.Sound.PlayClip("CashRegister");
        State.Live().SafeSetState("none");
        Burst.Live()?.Play();
        await flight.SendAll(RewardItems);
    }

    /// <summary>Shows a button that opens the daily word game, if the player can still play it today.</summary>
    private async Task ShowWayToWord()
    {
        var data = _data;
        if (await ServiceLocator.LetrixManager.GetFreeBoard() > 0 && !IsDestroyed && data == _data && State.State == "none")
        {
            State.State = "open";
        }
    }

    private static string GetState(AchievementProgress progress, string action) => (progress, action) switch
    {
        ({ IsComplete: true }, _) => "complete",
        ({ IsClaimable: true }, _) => "claim",
        (_, "play_match") => "play",
        (_, "watch_rv") => ServiceLocator.Ads.IsRewardedVideoAvailable() && !ServiceLocator.Zomper.IsGemRvCapped() ? "video" : "none",
        (_, "" or "letrix") => "none",
        _ => "open",
    };

    private Task OnClaimClicked() => _data.OnClaim(this);

    private Task OnActionClicked() => _data.OnAction(AchievementsManager.Of(Achievement).Component.Presentation.ClickAction);
}
