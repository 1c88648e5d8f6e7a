using Google.Protobuf.Collections;

namespace Studio.Game;

/// <summary>
/// The two kinds of score events. In one, each player's best match counts, in the other the sum of all matches. Entry fees and prizes work the same
/// way.
/// </summary>
public sealed record ScoreEventKind
{
    public static readonly ScoreEventKind HighScore = new()
    {
        Name = "high_score",
        Icon = "icons/rocket",
        FeatureEtid = KnownETs.FeatureHighScoreEvent,
        Type = EventType.HighScore,
        MatchType = LocalMatchType.HighScoreEvent,
        Card = new("HighScoreEvent", "UI/ScoreEvents/LobbyCard"),
        Fee = GrantContextType.HighScoreEventEntry,
        Prize = GrantContextType.HighScoreEventReward,
        PlayDeed = AchievementScoreActionType.PlayHighScoreEvent,
        WinDeed = AchievementScoreActionType.WinHighScoreEvent,
    };

    public static readonly ScoreEventKind TotalScore = new()
    {
        Name = "total_score",
        Icon = "icons/points",
        FeatureEtid = KnownETs.FeatureTotalScoreEvent,
        Type = EventType.TotalScore,
        MatchType = LocalMatchType.TotalScoreEvent,
        Card = new("TotalScoreEvent", "UI/ScoreEvents/LobbyCard"),
        Fee = GrantContextType.TotalScoreEventEntry,
        Prize = GrantContextType.TotalScoreEventReward,
        PlayDeed = AchievementScoreActionType.PlayTotalScoreEvent,
        WinDeed = AchievementScoreActionType.WinTotalScoreEvent,
    };

    /// <summary>The prefix for the names of texts and pictures.</summary>
    public required string Name { get; init; }

    public required string Icon { get; init; }

    /// <summary>The name that players see.</summary>
    public string DisplayName => Loc.alize($"score_event_{Name}");

    public required int FeatureEtid { get; init; }

    public required EventType Type { get; init; }

    public required LocalMatchType MatchType { get; init; }

    /// <summary>The card for these events on the home screen and in the events tab.</summary>
    public required CarouselItemType Card { get; init; }

    public required GrantContextType Fee { get; init; }

    public required GrantContextType Prize { get; init; }

    public required AchievementScoreActionType PlayDeed { get; init; }

    public required AchievementScoreActionType WinDeed { get; init; }

    /// <summary>The id of the player's match in these events. There is only one at a time.</summary>
    public string MatchId => Name + "_event";

    public IScoreEventTuning GetTuning(Player player)
    {
        var components = player.GetEntityTemplateById(FeatureEtid)!.Components;
        return Type == EventType.HighScore ? components.HighScoreEvent : components.TotalScoreEvent;
    }

    /// <summary>Returns whether an entry is free.</summary>
    /// <param name="player">The player who enters.</param>
    /// <param name="state">The player's entries so far. Null if there are none.</param>
    public bool IsFree(Player player, IScoreEventState? state) => (state?.NumTries ?? 0) < GetTuning(player).NumFreeTries;

    /// <summary>Returns whether the player has enough tickets for another entry.</summary>
    public bool CanPay(Player player, DateTime time) =>
        player.GetResourceValue(KnownETs.ResourceEventTicket, time, includeExpiring: true) >= GetTuning(player).TicketCost;

    /// <summary>
    /// Takes the entry fee and records the entry. It also removes what is stored about the previous match, so it comes before the new match in the
    /// same batch.
    /// </summary>
    internal PlayerCommandResult Enter<T>(Player player, MapField<long, T> states, long eventId, bool isRv, DateTime time)
        where T : IScoreEventState, new()
    {
        bool isPaid = !isRv && !IsFree(player, states.GetValueOrDefault(eventId));
        if (isPaid && !CanPay(player, time))
        {
            return PlayerCommandResult.Error("not enough tickets");
        }

        if (isPaid)
        {
            player.GrantResource(KnownETs.ResourceEventTicket, -GetTuning(player).TicketCost, time, new GrantContext(Fee));
        }

        if (!states.TryGetValue(eventId, out var state))
        {
            states[eventId] = state = new() { EventId = eventId };
        }

        state.NumTries++;
        state.NumRv += isRv ? 1 : 0;
        player.MakeRoomForMatch(MatchId);
        return PlayerCommandResult.OK();
    }

    /// <summary>Marks the match as counted and seen, and counts it for achievements.</summary>
    internal void Finish(Player player)
    {
        player.PutMatchAway(MatchId);
        player.CountDeed(PlayDeed);
        player.CountDeed(AchievementScoreActionType.PlayAnyScoreEvent);
    }

    /// <summary>Grants the prize for a place, from 1, and settles the event. Does nothing if the event is already settled.</summary>
    internal PlayerCommandResult Collect<T>(Player player, MapField<long, T> states, long eventId, int rank, DateTime time)
    {
        if (!states.Remove(eventId))
        {
            return PlayerCommandResult.OK();
        }

        if (rank == 1)
        {
            player.CountDeed(WinDeed);
        }

        return GetTuning(player).Rewards.FirstOrDefault(reward => reward.Covers(rank)) is { } reward
            ? PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(reward.Grants, player, time, new GrantContext(Prize)))
            : PlayerCommandResult.OK();
    }
}
