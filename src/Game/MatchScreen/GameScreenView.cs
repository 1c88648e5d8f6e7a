namespace Studio.Game;

/// <summary>The screen of a match. It has no layout yet, so the main scene doesn't list it.</summary>
public class GameScreenView : ScreenView;
