namespace Studio.Game;

/// <summary>What a feature adds to the panel of a match's end: a picture, and a few words beside it.</summary>
public sealed record MatchEndNote(string Icon, string Text);
