namespace Studio.Game;

/// <summary>A short note by a feature on the end panel: an icon and a few words.</summary>
public sealed record MatchEndNote(string Icon, string Text);
