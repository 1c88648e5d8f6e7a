using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Starts a league booster, or upgrades the active one to the next tier. While it is active, the player earns more league points.</summary>
public sealed partial class ActivateLeagueBoosterCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="didW2e">True if the player has watched a video to pay for it.</param>
    /// <param name="forceFree">True to charge nothing in any case.</param>
    /// <param name="overrideDuration">The duration in seconds; 0 or less for the tier's default.</param>
    /// <param name="overrideTier">The tier, starting at 1; 0 or less for the next one.</param>
    public static PlayerCommand Create(bool didW2e, bool forceFree, int overrideDuration, int overrideTier) => new()
    {
        ActivateLeagueBooster = new()
        {
            DidW2E = didW2e,
            ForceFree = forceFree,
            OverrideDuration = overrideDuration,
            OverrideTier = overrideTier,
        },
    };

    /// <summary>Does nothing if the tier is already active, for example after a double tap, or if the player can't pay any more.</summary>
    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (!IsDue(player, now))
        {
            return PlayerCommandResult.OK();
        }

        var result = ApplyBooster(player, DidW2E, ForceFree, now, OverrideDuration, OverrideTier);
        if (result.Successful)
        {
            player.CountDeed(
                AchievementScoreActionType.LeagueAchievementScoreAction, [new(AchievementScoreRequirementType.LeagueBoosterAchievementScoreRequirement, 1)]);
        }

        return result;
    }

    private bool IsDue(Player player, DateTime time)
    {
        var tier = player.GetEntityTemplateById(KnownETs.FeatureLeaguesBooster)?.Components?.LeagueBooster?.Tiers.ElementAtOrDefault(OverrideTier - 1);
        bool isRunning = player.LeagueBooster is { } booster && booster.IsRunning(time) && booster.ActiveTierIndex >= OverrideTier - 1;
        return ForceFree || tier is null || (!isRunning && ((DidW2E && tier.CanActivateRv) || player.GetGems(time) >= tier.CoinCost));
    }

    public static PlayerCommandResult ApplyBooster(
        Player player, bool didW2E, bool forceFree, DateTime time, int overrideDuration, int overrideTier)
    {
        var components = player.GetEntityTemplateById(KnownETs.FeatureLeaguesBooster)?.Components;
        if (components?.Feature is not { } feature)
        {
            return PlayerCommandResult.Error("cannot activate league booster, not a feature");
        }

        if (components.LeagueBooster is not { Tiers: var tiers })
        {
            return PlayerCommandResult.Error("cannot activate league booster, no tuning");
        }

        var running = player.LeagueBooster?.Expiration?.ToDateTime() > time ? player.LeagueBooster : null;
        if (!ServiceLocator.Requirements.CheckUnlock(feature, player, time))
        {
            return PlayerCommandResult.Error("cannot activate league booster, feature not unlocked");
        }

        int index = overrideTier >= 1
            ? Math.Max(overrideTier - 1, running?.ActiveTierIndex ?? 0)
            : running is null ? 0 : Math.Min(running.ActiveTierIndex + 1, tiers.Count - 1);
        if (index >= tiers.Count)
        {
            return PlayerCommandResult.Error("cannot activate league booster, tier index out of bounds");
        }

        var tier = tiers[index];
        if (!forceFree && !(didW2E && tier.CanActivateRv))
        {
            if (player.GetGems(time) < tier.CoinCost)
            {
                return PlayerCommandResult.Error($"cannot activate league booster tier {index} not enough coins");
            }

            player.GrantResource(KnownETs.Gems, -tier.CoinCost, time, new GrantContext(GrantContextType.LeagueBooster));
        }

        player.LeagueBooster ??= new LeagueBoosterState();
        player.LeagueBooster.ActiveTierIndex = index;
        player.LeagueBooster.MultiplierPercent = tier.MultiplierPercent;
        player.LeagueBooster.Expiration =
            Timestamp.FromDateTime(time.AddSeconds(overrideDuration > 0 ? overrideDuration : tier.DurationSeconds));
        return PlayerCommandResult.OK();
    }
}
