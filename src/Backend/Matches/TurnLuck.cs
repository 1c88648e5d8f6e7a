namespace Studio.Backend;

/// <summary>
/// How lucky players have been lately against other people. Any single turn can be luck, and so can a whole match: with the best play and one more
/// roll a turn, every fourteenth brings 4,000 points. Who goes on like that match after match invents the dice.
/// </summary>
internal sealed class TurnLuck
{
    /// <summary>
    /// A run of turns that comes once in a thousand million. Each turn can begin one, so less than one in a hundred million matches of honest
    /// players is refused, however they play and whatever they pay for more rolls.
    /// </summary>
    internal const double Most = 9;

    /// <summary>Those who have been lucky. Changes come one after another.</summary>
    private readonly Dictionary<long, double> _players = [];

    /// <summary>
    /// How much a turn speaks for luck, in powers of ten. On average honest turns speak against it: "Benchmarks -- luck" finds the most that
    /// any way to play can reach.
    /// </summary>
    internal static double Weigh(int points) => points switch
    {
        >= 4000 => 0.94,
        >= 2500 => 0.3,
        _ => -0.63,
    };

    public bool IsBelieved(long playerId, int points) => Add(playerId, points) < Most;

    /// <summary>The player has taken a turn.</summary>
    public void Count(long playerId, int points)
    {
        double luck = Add(playerId, points);
        if (luck > 0)
        {
            _players[playerId] = luck;
        }
        else
        {
            _players.Remove(playerId);
        }
    }

    private double Add(long playerId, int points) => _players.GetValueOrDefault(playerId) + Weigh(points);
}
