namespace Studio.Game;

/// <summary>An action with which players enter an event or score in it.</summary>
/// <param name="ActionType">The type of action.</param>
/// <param name="Requirements">Conditions for the values that are reported with the action.</param>
public sealed record EventAction(EventActionType ActionType, List<Requirement> Requirements);
