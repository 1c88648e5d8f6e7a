namespace Studio.Game;

/// <summary>Only shows something above the game: touches pass through all but its buttons. The test of all layouts sees to it.</summary>
public interface IPassingOverlay;
