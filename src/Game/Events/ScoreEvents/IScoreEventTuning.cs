using Google.Protobuf.Collections;

namespace Studio.Game;

/// <summary>What a score event costs and brings.</summary>
public interface IScoreEventTuning
{
    RepeatedField<BaseEventReward> Rewards { get; }

    /// <summary>In event tickets.</summary>
    int TicketCost { get; }

    /// <summary>So many entries of each event cost nothing.</summary>
    int NumFreeTries { get; }
}
