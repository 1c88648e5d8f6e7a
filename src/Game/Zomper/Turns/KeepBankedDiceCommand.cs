namespace Studio.Game;

/// <summary>
/// Stores the dice that the player has banked until the match has received the turn. If the game is closed before that, the dice are still on the
/// table when the player returns.
/// </summary>
public sealed partial class KeepBankedDiceCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(string matchId, IEnumerable<int> dice) => new() { KeepBankedDice = new() { MatchId = matchId, Dice = { dice } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var turn = ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player);
        turn.BankedDice.Clear();
        turn.BankedDice.Add(Dice);
        turn.IsBanked = true;
        return PlayerCommandResult.OK();
    }
}
