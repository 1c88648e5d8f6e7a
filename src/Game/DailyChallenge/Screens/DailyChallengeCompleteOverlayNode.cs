using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A day of the streak with its reward.</summary>
public sealed class DailyChallengeCompleteOverlayNode : Component
{
    /// <summary>"done", "resource" or "chest".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>"today" or "other".</summary>
    public StateSwitch BackgroundStateSwitch = null!;

    public RewardLineItem Reward = null!;

    /// <summary>The second part of the day's reward, such as cups for the league.</summary>
    public RewardLineItem Extra = null!;

    public Picture Chest = null!;
    public TextLabel DayNumber = null!;
    public Picture CheckMark = null!;

    /// <summary>Plays the clip "pulse" to highlight today.</summary>
    public ClipPlayer Bouncers = null!;

    /// <param name="day">The day of the streak, counted from 1.</param>
    /// <param name="streak">The length of the streak. Its last day is today.</param>
    public void Setup(int day, int streak)
    {
        var reward = DailyChallengeManager.GetReward(day);
        var grants = reward.Grants.OfUse(GameState.Player, GameTime.Now);
        bool isChest = reward.ChestType.Length > 0;
        bool hasExtra = !isChest && grants.Count > 1 && Feature.IsUnlocked(KnownETs.FeatureLeagues);
        DayNumber.Text = "#" + StringUtils.FormatNumber(day);
        BackgroundStateSwitch.State = day == streak ? "today" : "other";
        StateSwitch.State = day < streak ? "done" : isChest ? "chest" : "resource";
        Reward.Render(isChest ? null : grants[0]);
        Extra.Render(hasExtra && day >= streak ? grants[1] : null);
        if (isChest)
        {
            Chest.SafeSetSprite("icons/chest-" + reward.ChestType);
        }

        if (day == streak)
        {
            Bouncers.Play("pulse");
        }
    }

    /// <summary>Marks the day as completed.</summary>
    public async Task AnimateToDone()
    {
        Bouncers.Reset();
        Extra.SceneObject.SetActive(false);
        StateSwitch.State = "done";
        CheckMark.Transform.LocalScale = new Vector3(1.6f);
        await CheckMark.Transform.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Ended;
    }
}
