using System.Globalization;

namespace Studio.Game;

/// <summary>The player's matches for gems, with a log of all payments.</summary>
public sealed partial class HighStakesState
{
    private const int MostAuditLines = 200;
    private const int MostMatches = 200;

    public HighStakesMatchState? GetMatchState(string matchId) => Matches.GetValueOrDefault(matchId);

    /// <summary>Adds a line to the log, which helps to find out where gems have gone.</summary>
    public void RecordAuditTrail(string message)
    {
        AuditTrail.Add($"{GameApp.Current.Clock.UtcNow.ToString(CultureInfo.CurrentCulture)} - {message}");
        while (AuditTrail.Count > MostAuditLines)
        {
            AuditTrail.RemoveAt(0);
        }
    }

    /// <summary>Adds the record of a match at a table, unless it already exists.</summary>
    internal HighStakesMatchState Begin(string matchId, EntityTemplate table, DateTime now)
    {
        if (GetMatchState(matchId) is { } known)
        {
            return known;
        }

        // Remove the oldest concluded matches, except those that the match service still lists: without their record, they would be paid out again.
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
