namespace Studio.Backend;

/// <summary>
/// How lucky players have been lately against other people. Any single turn can be luck, or bought: the records don't tell of rolls that were paid
/// for, and with four more of them every other turn brings 4,000 points. Who has no other turns match after match invents the dice.
/// </summary>
internal sealed class TurnLuck
{
    /// <summary>
    /// A run of turns that comes once in a thousand million. Each turn can begin one, so less than one in a hundred million matches of honest
    /// players is refused, however they play, though they pay for <see cref="MoreRolls"/> in each turn.
    /// </summary>
    internal const double Most = 9;

    /// <summary>How many rolls a player may buy in a turn, turn after turn. They cost more than a dollar.</summary>
    internal const int MoreRolls = 4;

    /// <summary>
    /// What turns against one opponent can make up for, beside the luck against them: as much as two. Otherwise a player who is many would wash
    /// luck away by losing to himself.
    /// </summary>
    private const double MostPaidBack = 1.2;

    /// <summary>The luck of those who have been lucky, by opponent. Changes come one after another.</summary>
    private readonly Dictionary<long, Dictionary<long, double>> _players = [];

    /// <summary>
    /// How much a turn speaks for luck, in powers of ten. On average honest turns speak against it: "Benchmarks -- luck" finds the most that
    /// any way to play can reach.
    /// </summary>
    internal static double Weigh(int points) => points >= 4000 ? 0.24 : -0.6;

    public bool IsBelieved(long playerId, int points) => (_players.GetValueOrDefault(playerId)?.Values.Sum() ?? 0) + Weigh(points) < Most;

    public void Forget(long playerId) => _players.Remove(playerId);

    /// <summary>The player has taken a turn.</summary>
    public void Count(long playerId, long opponentId, int points)
    {
        var luck = _players.GetValueOrDefault(playerId) ?? [];
        luck[opponentId] = Math.Max(luck.GetValueOrDefault(opponentId) + Weigh(points), -MostPaidBack);
        if (luck.Values.Sum() > 0)
        {
            _players[playerId] = luck;
        }
        else
        {
            _players.Remove(playerId);
        }
    }
}
