/// <summary>One sound: its name in the game, how loud it is, and how it is made.</summary>
sealed record Clip(string Name, double Decibels, Func<Synth> Make, bool IsLoop = false);
