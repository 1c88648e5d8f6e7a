namespace Studio.Game;

/// <summary>
/// Picks a prize at the current stage, or loses. Nothing is paid before the run ends. A pick that isn't due changes nothing and returns no outcome.
/// </summary>
public sealed partial class PickPrizeCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<PickPrizeCommand>();

    public static PlayerCommand Create(int etid, int stage) => new() { PickPrize = new() { Etid = etid, Stage = stage } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing PickPrize command.");
        var result = PlayerCommandResult.OK();
        var run = ServiceLocator.PickPrize.GetState(player, Etid, now);
        if (player.GetEntityTemplateById(Etid)?.Components?.PickPrize is { } component
            && !run.Cooldown && !run.Lost && run.Stage == Stage && Stage < component.Stages.Count)
        {
            result.PickPrizeResult = new();
            if (IsLost(player, component.Stages[Stage], run))
            {
                run.Lost = true;
                run.LastLostStage = Stage;
            }
            else
            {
                result.PickPrizeResult.Reward = Draw(player, now, component, run);
                run.Rewards.Add(result.PickPrizeResult.Reward.Clone());
                run.Stage++;
            }
        }

        return result;
    }

    /// <summary>Returns whether the pick is lost. That never happens twice at the same stage of a run.</summary>
    private bool IsLost(Player player, PickPrizeStage stage, PickPrizeState run) =>
        stage.MaxLoseChance > 0 && Stage != run.LastLostStage
        && player.Random.RollInclusive(stage.MinLoseChance, stage.MaxLoseChance) is var chance && player.Random.RollInclusive(0, 99) < chance;

    private Grant Draw(Player player, DateTime now, PickPrizeComponent component, PickPrizeState run)
    {
        var stage = component.Stages[Stage];
        if (ServiceLocator.PickPrize.GetStageTileEtids(player, component, run.Seed).TryGetValue(Stage, out int tile) && player.Random.RollInclusive(0, 99) < stage.TileChance)
        {
            return new Grant { GrantType = GrantType.TileStyleGrant, GrantSubjectId = tile, GrantAmount = 1 };
        }

        var loot = player.Loot.Process(stage.Loot);
        return loot.ResourceGrants.Concat(loot.OtherGrants).Take(1).OfUse(player, now)[0].Clone();
    }
}
