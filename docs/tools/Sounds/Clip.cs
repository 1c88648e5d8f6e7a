/// <summary>One sound: its name in the game, its loudness, and the function that creates it.</summary>
sealed record Clip(string Name, double Decibels, Func<Synth> Make, bool IsLoop = false);
