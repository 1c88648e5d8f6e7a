using System.Collections;

namespace Studio.Game;

/// <summary>Something that the end of a match shows.</summary>
/// <param name="IsDue">Whether there is something to show.</param>
/// <param name="Show">Shows it; the next step waits for its end.</param>
internal readonly record struct MatchEndStep(Func<MatchEndSequence, bool> IsDue, Func<MatchEndSequence, IEnumerator> Show);
