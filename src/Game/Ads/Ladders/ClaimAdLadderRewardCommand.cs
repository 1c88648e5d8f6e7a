using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Grants the reward of the next step of a video ladder. Grants nothing if all steps have been claimed.</summary>
public sealed partial class ClaimAdLadderRewardCommand : ISimpleCommand, ICommandFinal
{
    /// <param name="begunOn">
    /// When the player started to earn the step, or null for now. The step is granted even if the ladder has reset since then.
    /// </param>
    public static PlayerCommand Create(int entityTemplateId, DateTime? begunOn = null) => new()
    {
        ClaimAdLadderReward = new() { EntityTemplateId = entityTemplateId, BegunOn = begunOn is { } time ? Timestamp.FromDateTime(time) : null },
    };

    public PlayerCommandResult Run(Player player, DateTime now) =>
        Execute(player, BegunOn?.ToDateTime() ?? now);

    private PlayerCommandResult Execute(Player player, DateTime now)
    {
        if (player.GetEntityTemplateById(EntityTemplateId)?.Components?.AdLadder is not { } ladder)
        {
            return PlayerCommandResult.Error("Provided entity template had no ladder");
        }

        var state = player.GetAdLadderState(EntityTemplateId);
        if (state is null || !ladder.IsRunning(state, now))
        {
            state = new AdLadderState { BeginClaimTime = Timestamp.FromDateTime(now) };
        }

        if (state.CurrentTier >= ladder.Tiers.Count)
        {
            return PlayerCommandResult.OK([]);
        }

        var grants = ladder.Tiers[state.CurrentTier++].Grants;
        player.AdLadders[EntityTemplateId] = state;
        return PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(grants, player, now, new GrantContext(GrantContextType.AdLadder)));
    }
}
