using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A day of the streak, and what it brings.</summary>
public sealed class DailyChallengeCompleteOverlayNode : Component
{
    /// <summary>"done", "resource" or "chest".</summary>
    public StateSwitch StateSwitch = null!;

    /// <summary>"today" or "other".</summary>
    public StateSwitch BackgroundStateSwitch = null!;

    public RewardLineItem Reward = null!;

    /// <summary>The second thing that the day brings, as cups for the league.</summary>
    public RewardLineItem Extra = null!;

    public Picture Chest = null!;
    public TextLabel DayNumber = null!;
    public Picture CheckMark = null!;

    /// <summary>Its clip "pulse" tells the day of today.</summary>
    public ClipPlayer Bouncers = null!;

    /// <param name="day">Of the streak, from 1.</param>
    /// <param name="streak">How many days the streak has; the last one is today.</param>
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

    /// <summary>Ticks the day off.</summary>
    public async Task AnimateToDone()
    {
        Bouncers.Reset();
        Extra.SceneObject.SetActive(false);
        StateSwitch.State = "done";
        CheckMark.Transform.LocalScale = new Vector3(1.6f);
        await CheckMark.Transform.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Ended;
    }
}
