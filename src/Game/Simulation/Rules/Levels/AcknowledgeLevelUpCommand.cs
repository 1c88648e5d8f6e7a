namespace Studio.Game;

/// <summary>Grants the rewards of the levels that the player has just been shown. They are only granted once.</summary>
public sealed partial class AcknowledgeLevelUpCommand : ISimpleCommand
{
    public static PlayerCommand Create(int levelConfigId) => new() { AcknowledgeLevelUp = new() { LevelConfigId = levelConfigId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (player.GetEntityTemplateById(LevelConfigId)?.Components?.LevelConfig is null)
        {
            return PlayerCommandResult.Error($"no level config for etid {LevelConfigId}");
        }

        if (!player.LevelState.TryGetValue(LevelConfigId, out var state))
        {
            return PlayerCommandResult.Error($"no level state for etid {LevelConfigId}");
        }

        if (state.SeenLevelIndex >= state.LevelIndex)
        {
            return PlayerCommandResult.OK([]);
        }

        // Rewards can contain experience that leads to another level. Its rewards stay pending until that level has been shown.
        var grants = state.UnseenGrants.ToList();
        state.SeenLevelIndex = state.LevelIndex;
        state.UnseenGrants.Clear();
        return PlayerCommandResult.OK(player.ChangeByItself(() => ServiceLocator.Grants.ProcessGrants(grants, player, now, new GrantContext(GrantContextType.LevelUp))));
    }
}
