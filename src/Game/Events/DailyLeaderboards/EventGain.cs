namespace Studio.Game;

/// <summary>What a match has brought in an event that goes on.</summary>
/// <param name="Event">The event.</param>
/// <param name="Icon">The picture of what counts there.</param>
/// <param name="Before">What the player had before the match.</param>
/// <param name="Now">What the player has with it.</param>
/// <param name="RankBefore">The place before the match, counted from 0; -1 for none.</param>
/// <param name="Rank">The place now.</param>
/// <param name="Open">Tells more of the event.</param>
public sealed record EventGain(EventInstance Event, string Icon, int Before, int Now, int RankBefore, int Rank, Func<Task> Open);
