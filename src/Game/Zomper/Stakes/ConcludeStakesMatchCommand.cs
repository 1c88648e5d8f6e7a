/*
 * Ends the player's record of a match for gems and grants the reward. Create copies the outcome
 * from a StakesConclusion into the command, and Run applies these values without working them out
 * again. The DidConclude flag in the player's record makes a repeated command harmless.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Concludes a match for gems, and pays out what the player is entitled to. This happens once for each match.</summary>
public sealed partial class ConcludeStakesMatchCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<ConcludeStakesMatchCommand>();

    public static PlayerCommand Create(string matchId, int tableEntityTemplate, StakesConclusion conclusion) => new()
    {
        ConcludeStakesMatch = new()
        {
            MatchId = matchId,
            EntityTemplateId = tableEntityTemplate,
            DidWin = conclusion.DidWin,
            Disposition = conclusion.Disposition,
            GemRewardAmount = conclusion.PayoutAmount,
            DidBothPlayersDeposit = conclusion.BothStakesDeposited,
        },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        // Covers a player without any stakes record, an unknown match and one that is already
        // concluded. All return OK, so a repeat isn't an error and grants nothing.
        if (player.HighStakes?.GetMatchState(MatchId) is not { DidConclude: false } state)
        {
            _log.Info($"The match {MatchId} was already concluded, or never started");
            return PlayerCommandResult.OK();
        }

        state.DidConclude = true;
        // FromDateTime throws unless the time is UTC, so now must be UTC.
        state.EndedDate = Timestamp.FromDateTime(now);
        state.EndingDisposition = Disposition;
        state.RewardAmount = GemRewardAmount;
        state.DidWin = DidWin;
        if (GemRewardAmount > 0)
        {
            player.GrantResource(KnownETs.Gems, GemRewardAmount, now, new GrantContext(GrantContextType.WinStakesMatch));
        }

        player.HighStakes.RecordAuditTrail(
            FormattableString.Invariant($"Match concluded {MatchId} - reward gems {GemRewardAmount} - disposition: {Disposition}"));
        return PlayerCommandResult.OK();
    }
}
