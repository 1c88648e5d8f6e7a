namespace Studio.Game;

/// <summary>Keeps the dice that the player has banked until the match has taken the turn: whoever comes back before that finds them lying there.</summary>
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
