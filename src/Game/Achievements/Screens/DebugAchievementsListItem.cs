/*
 * Shows the raw state of one achievement and lets a developer push it forward. Setup stores the
 * template and fills the texts, Update keeps the countdown running, and the two handlers act on
 * the stored template, so Setup must come before any tap. To add progress, the row invents score
 * values that meet the achievement's requirements and submits them through the regular scoring
 * call.
 */
using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>An achievement in the developers' list.</summary>
public sealed class DebugAchievementsListItem : Component
{
    public TextLabel EtidText = null!;
    public TextLabel DescText = null!;
    public TextLabel InfoText = null!;
    public TextLabel EndsInTime = null!;

    private EntityTemplate? _achievement;
    /// <summary>
    /// Null if no group has this achievement active or the group has no refresh time; the countdown
    /// is then blank.
    /// </summary>
    private DateTime? _refreshTime;

    public void Setup(EntityTemplate achievementEt)
    {
        _achievement = achievementEt;
        var achievements = ServiceLocator.Achievements;
        var progress = AchievementsManager.Of(achievementEt);
        // A missing name or an empty key adds nothing, so the row shows just the template's name.
        string name = progress.Component.Presentation?.Name is { Key.Length: > 0 } key ? " · " + Loc.alize(key) : "";
        EtidText.Text = ET.GetName(achievementEt) + name;
        DescText.Text = progress.Describe();
        InfoText.Text = $"Active: {achievements.IsAchievementActive(achievementEt)} - Claimable: {achievements.IsAchievementTierClaimable(achievementEt)}"
            + $" - Completed: {achievements.IsAchievementComplete(achievementEt)}\nScore: {progress.Score} - Tier Index: {progress.TierIndex}";
        _refreshTime = achievements.AchievementGroups.Find(group => group.ActiveAchievementEtids.Contains(achievementEt.EntityTemplateId))?.State?.RefreshTimestamp?.ToDateTime();
        // Replaces the countdown at once, so a recycled row doesn't keep the text of its previous
        // achievement.
        Update();
    }

    /// <summary>Returns a value that meets the requirement, or null if that isn't supported.</summary>
    public static AchievementScoreValue? Satisfy(AchievementScoreRequirement requirement) => requirement.ReqCase switch
    {
        AchievementScoreRequirement.ReqOneofCase.IntReq => new(requirement.Type, requirement.IntReq.Value + requirement.IntReq.CheckType switch
        {
            RequirementCheckType.LessThan => -1,
            RequirementCheckType.GreaterThan or RequirementCheckType.NotEqualTo => 1,
            _ => 0,
        }),
        AchievementScoreRequirement.ReqOneofCase.StringReq => new(requirement.Type, requirement.StringReq.Value),
        _ => null,
    };

    protected override void Update() =>
        EndsInTime.Text = _refreshTime is { } end ? string.Create(CultureInfo.InvariantCulture, $"Ends in: {(end - GameTime.Now).TotalSeconds:F0}") : "";

    private async Task OnIncScore()
    {
        var action = _achievement!.Components.Achievement.ScoreAction;
        List<AchievementScoreRequirement> requirements = [.. action.AllRequirements];
        // One of these is enough, so a random one is picked. The check matters because indexing an
        // empty list would throw.
        if (action.AnyRequirements.Count > 0)
        {
            requirements.Add(action.AnyRequirements[GameApp.Current.Random.Next(action.AnyRequirements.Count)]);
        }

        // Satisfy turns "less than 5" into 4, "greater than 5" into 6 and an equality with 5 into
        // 5. It returns null for unsupported kinds, which OfType drops.
        await ServiceLocator.Achievements.TryScore(action.Type, [.. requirements.Select(Satisfy).OfType<AchievementScoreValue>()], 1);
    }

    private Task OnClaim() => ServiceLocator.Achievements.ClaimAchievementTierRewards(_achievement!);
}
