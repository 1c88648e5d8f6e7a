namespace Studio.Game;

/// <summary>The data and button handlers of a row in the list.</summary>
/// <param name="Achievement">The achievement, or null for other rows.</param>
/// <param name="OnClaim">Called to claim the rewards.</param>
/// <param name="OnAction">Called to start the activity that the achievement requires.</param>
public sealed record AchievementUICellData(EntityTemplate? Achievement, Func<AchievementUI, Task> OnClaim, Func<string, Task> OnAction);
