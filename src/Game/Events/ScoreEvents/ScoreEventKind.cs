using Google.Protobuf.Collections;

namespace Studio.Game;

/// <summary>
/// In some score events the best match of each player counts, in the others all of them together. All else is the same: what it costs to
/// enter, and what the places win.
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

    /// <summary>Texts and pictures begin with it.</summary>
    public required string Name { get; init; }

    public required string Icon { get; init; }

    /// <summary>What players call such events.</summary>
    public string DisplayName => Loc.alize($"score_event_{Name}");

    public required int FeatureEtid { get; init; }

    public required EventType Type { get; init; }

    public required LocalMatchType MatchType { get; init; }

    /// <summary>Stands for such events at home and in the events' tab.</summary>
    public required CarouselItemType Card { get; init; }

    public required GrantContextType Fee { get; init; }

    public required GrantContextType Prize { get; init; }

    public required AchievementScoreActionType PlayDeed { get; init; }

    public required AchievementScoreActionType WinDeed { get; init; }

    /// <summary>The id of the one match that the player can have in such events.</summary>
    public string MatchId => Name + "_event";

    public IScoreEventTuning GetTuning(Player player)
    {
        var components = player.GetEntityTemplateById(FeatureEtid)!.Components;
        return Type == EventType.HighScore ? components.HighScoreEvent : components.TotalScoreEvent;
    }

    /// <summary>An entry into an event costs nothing.</summary>
    /// <param name="player">Who enters.</param>
    /// <param name="state">What the player has done in the event so far.</param>
    public bool IsFree(Player player, IScoreEventState? state) => (state?.NumTries ?? 0) < GetTuning(player).NumFreeTries;

    /// <summary>The player has the tickets that one more entry costs.</summary>
    public bool CanPay(Player player, DateTime time) =>
        player.GetResourceValue(KnownETs.ResourceEventTicket, time, includeExpiring: true) >= GetTuning(player).TicketCost;

    /// <summary>Enters the player. It comes before the match in the same batch, and makes room for it.</summary>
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

    /// <summary>Puts a match away that has ended.</summary>
    internal void Finish(Player player)
    {
        player.PutMatchAway(MatchId);
        player.CountDeed(PlayDeed);
        player.CountDeed(AchievementScoreActionType.PlayAnyScoreEvent);
    }

    /// <summary>Pays what a place has won, counted from 1, and settles the event. One that is settled pays nothing more.</summary>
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
