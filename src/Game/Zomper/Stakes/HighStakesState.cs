using System.Globalization;

namespace Studio.Game;

/// <summary>The matches that the player has played for gems, and where the gems went.</summary>
public sealed partial class HighStakesState
{
    private const int MostAuditLines = 200;
    private const int MostMatches = 200;

    public HighStakesMatchState? GetMatchState(string matchId) => Matches.GetValueOrDefault(matchId);

    /// <summary>Writes a line for whoever has to find out where gems have gone.</summary>
    public void RecordAuditTrail(string message)
    {
        AuditTrail.Add($"{GameApp.Current.Clock.UtcNow.ToString(CultureInfo.CurrentCulture)} - {message}");
        while (AuditTrail.Count > MostAuditLines)
        {
            AuditTrail.RemoveAt(0);
        }
    }

    /// <summary>Begins the record of a match at a table, unless there is one.</summary>
    internal HighStakesMatchState Begin(string matchId, EntityTemplate table, DateTime now)
    {
        if (GetMatchState(matchId) is { } known)
        {
            return known;
        }

        // Nobody asks any more for what ended so many matches ago. One that the match service still lists would be paid again.
        var listed = ServiceLocator.Social.Matches.AllMatches;
        while (Matches.Count >= MostMatches
            && Matches.Values.Where(match => match.DidConclude && !listed.ContainsKey(match.MatchId)).MinBy(match => match.CreatedDate) is { } oldest)
        {
            Matches.Remove(oldest.MatchId);
        }

        var stakes = table.Components.TableStakes;
        RecordAuditTrail(FormattableString.Invariant($"Initialized high stakes state {matchId} - for gems {stakes.BuyIn}"));
        return Matches[matchId] = new()
        {
            MatchId = matchId,
            TableEntityTemplateId = table.EntityTemplateId,
            StakesAmount = stakes.BuyIn,
            RewardAmount = stakes.RewardAmount,
            CreatedDate = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(now),
        };
    }
}
