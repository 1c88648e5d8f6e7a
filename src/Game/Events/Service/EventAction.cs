namespace Studio.Game;

/// <summary>Something that a player does to enter an event, or to score in it.</summary>
/// <param name="ActionType">What it is.</param>
/// <param name="Requirements">What the values that come with it must be.</param>
public sealed record EventAction(EventActionType ActionType, List<Requirement> Requirements);
