using Google.Protobuf.Collections;

namespace Studio.Game;

/// <summary>The price and the prizes of a score event.</summary>
public interface IScoreEventTuning
{
    RepeatedField<BaseEventReward> Rewards { get; }

    /// <summary>The price of an entry in event tickets.</summary>
    int TicketCost { get; }

    /// <summary>The number of free entries per event.</summary>
    int NumFreeTries { get; }
}
