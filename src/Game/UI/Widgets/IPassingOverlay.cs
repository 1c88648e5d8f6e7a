namespace Studio.Game;

/// <summary>
/// Marks an object that is displayed above the game without blocking it: touches must pass through everything except its buttons. The test of all
/// layouts checks this.
/// </summary>
public interface IPassingOverlay;
