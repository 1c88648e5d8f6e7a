using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>
/// Checks that periods, prices and goals are greater than 0. The game reads an omitted value as 0, so that something would be free, expire
/// immediately, or be reached from the start. A price of 0 is accepted if it is written.
/// </summary>
public sealed class NeededAmounts : ContentRule
{
    /// <summary>Words in the names of fields that contain periods, prices and goals.</summary>
    private static readonly HashSet<string> _needed = ["cooldown", "cost", "duration", "frequency", "goal", "hours", "pennies", "price", "seconds", "target"];

    private static readonly HashSet<string> _prices = ["cost", "pennies", "price"];

    /// <summary>Fields that may be 0, which means either "none" or the game's default.</summary>
    private static readonly HashSet<string> _optional =
    [
        "AchievementGroupComponent.group_cooldown", "AdTuningComponent.min_seconds_since_app_start", "AdTuningComponent.reset_session_last_turn_seconds",
        "AdTuningComponent.seconds_between_force", "AdTuningOption.seconds_between_force", "AdTuningSecondsRequirements.after_turns_seconds_between_force",
        "AdTuningSecondsRequirements.min_seconds_since_app_start", "AdTuningSecondsRequirements.seconds_between_force",
        "AppOpenAdComponent.max_suspend_duration_seconds", "DailyMetaTuning.day_replay_coin_cost", "DuelJourneyLocalComponent.ftue_duration",
        "GlobalTuningComponent.mega_rewards_cooldown_seconds", "Grant.expiring_seconds", "HardBotOffer.gem_original_price", "HardBotOffer.gem_price",
        "IAPComponent.free_promotion_duration_days", "IAPComponent.subscription_duration_days", "LetrixExtraBoard.coin_cost",
        "LetrixVariantTuning.cost_increase", "LimitedTimeOfferComponent.duration_seconds", "LimitedTimeOfferComponent.recur_frequency_seconds",
        "ProgressiveIapComponent.cooldown", "RaceModeSchedule.recur_duration", "ResourceComponent.regenerate_resource_seconds",
        "RewardedAppProgressiveLtvBar.accumulated_reward_usd_pennies_for_calculation", "SeasonalAchievementComponent.last_chance_coin_cost",
        "SeasonalAchievementComponent.last_chance_seconds", "TileStyleUpgradeLevel.tile_set_currency_cost", "TurnProgressChestTuning.goal",
        "TurnProgressChestTuning.shop_cost", "TurnProgressChestTuning.shop_rv_cooldown_seconds",
    ];

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        from path in FindMissing(template.Components, ["components"])
        where !HasWord((string)path[^1], _prices) || !content.IsWritten(template.EntityTemplateId, path)
        select Problem(content, template, $"{path[^1]} must be above 0", path);

    /// <summary>Returns the paths of all needed numbers that are 0 in a record and the records inside it.</summary>
    private static IEnumerable<object[]> FindMissing(IMessage record, object[] path)
    {
        foreach (var field in record.Descriptor.Fields.InDeclarationOrder())
        {
            object value = field.Accessor.GetValue(record);
            if (value is IMessage inside)
            {
                foreach (object[] missing in FindMissing(inside, [.. path, field.Name]))
                {
                    yield return missing;
                }
            }
            else if (value is System.Collections.IList list && field.FieldType == FieldType.Message)
            {
                for (int i = 0; i < list.Count; i++)
                {
                    foreach (object[] missing in FindMissing((IMessage)list[i]!, [.. path, field.Name, i]))
                    {
                        yield return missing;
                    }
                }
            }
            else if (value is 0 or 0L or 0f or 0d && IsNeeded(field))
            {
                yield return [.. path, field.Name];
            }
        }
    }

    private static bool IsNeeded(FieldDescriptor field) =>
        (field.Name == "turn_limit" || HasWord(field.Name, _needed)) && !_optional.Contains($"{field.ContainingType.Name}.{field.Name}");

    private static bool HasWord(string name, HashSet<string> words) => name.Split('_').Any(words.Contains);
}
