namespace Studio.Game;

/// <summary>What a team event has brought to the player.</summary>
/// <param name="Event">The event.</param>
/// <param name="Place">The team's place, counted from 0; -1 for none.</param>
/// <param name="Given">What the player got for it.</param>
public sealed record TeamEventPrize(EventInstance Event, int Place, IReadOnlyList<Grant> Given);
