/*
 * Turns a match's result and its deposits into an amount, without paying it. Of first settles a
 * deposit that only the player's own record knows, then a match with a single player, and last the
 * cases with an opponent. The first case that fits decides, so their order matters.
 */
namespace Studio.Game;

/// <summary>What the player is paid at the end of a match for gems.</summary>
public readonly record struct StakesConclusion(int PayoutAmount, bool DidWin, string Disposition, bool BothStakesDeposited)
{
    /// <summary>
    /// Calculates the payout from the deposits that the service has recorded. A deposit that never reached the service is always refunded.
    /// </summary>
    public static StakesConclusion Of(Match match, StakesTableComponent table, HighStakesMatchState? record)
    {
        bool deposited = match.HasCurrentPlayerDepositedStakes;
        // This comes before the look at the winner, so such a player gets the buy-in back and
        // DidWin is false even if they won. Without a record, the service's answer alone counts.
        if (!deposited && record is { HasDeposited: true })
        {
            return new(table.BuyIn, DidWin: false, "The service never noted the deposit. Result: Refund table stakes.", BothStakesDeposited: false);
        }

        // Nobody can have won against an empty seat, so only the player's own deposit matters
        // here.
        if (match.Players.Count == 1)
        {
            return deposited
                ? new(table.BuyIn, false, "// Case 1 - Only one player is seated and they have deposited table stakes. Result: Refund table stakes.", false)
                : new(0, false, "// Case 2 - Only one player is seated and they have not deposited table stakes. Result: No gem change.", false);
        }

        bool opponentDeposited = match.HasOpponentDepositedStakes;
        // With a BuyIn of 10 and a RewardAmount of 18, a winner gets 18 if both have paid, 10 if
        // only they have, and 0 if they haven't. A draw is only tested for players who aren't
        // among the winners. There, a deposit comes back if the opponent paid nothing or the match
        // was a draw; otherwise the result is 0.
        return match.WinningPlayers.Contains(GameState.Player.Id)
            ? (deposited, opponentDeposited) switch
            {
                (true, true) => new(table.RewardAmount, true, "// Case 3 - This player has won, and both players have deposited stakes. Result: Award them the full amount of gems.", true),
                (true, false) => new(table.BuyIn, true, "// Case 4 - This player has won, and only they have deposited stakes. Result: Refund table stakes.", false),
                (false, true) => new(0, true, "// Case 5 - This player has won, and only the opponent has deposited stakes. This should generally not happen. Result: Eat the gems.", false),
                _ => new(0, true, "// Case 6 - This player has won, and neither player has deposited stakes. This should generally not happen. Result: No change in gems.", false),
            }
            : deposited && !opponentDeposited
                ? new(table.BuyIn, false, "// Case 8 - Player deposited stakes on a rematch or direct challenge, but then conceded the match before the other player deposited their stakes. Refund their buy in", false)
            : deposited && match.WasDraw
                ? new(table.BuyIn, false, "// Case 9 - This match was a draw, refund players their buy in", false)
            : new(0, false, "// Case 7 - This player has not won and will not receive any payout. Result: No change in gems.", false);
    }
}
