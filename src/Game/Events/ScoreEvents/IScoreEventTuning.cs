using Google.Protobuf.Collections;

namespace Studio.Game;

/// <summary>What a score event costs and brings.</summary>
public interface IScoreEventTuning
{
    RepeatedField<BaseEventReward> Rewards { get; }

    /// <summary>What an entry costs, in event tickets.</summary>
    int TicketCost { get; }

    /// <summary>How many entries of each event are free.</summary>
    int NumFreeTries { get; }
}
