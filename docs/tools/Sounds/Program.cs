// Generates the game's sound effects: dotnet run --project docs/tools/Sounds [FOLDER]. The files are committed, so the build doesn't need this program.
string folder = args.Length > 0 ? args[0] : "assets/sounds";
foreach (var clip in Clips.All)
{
    WavFile.Write(Path.Combine(folder, clip.Name + ".wav"), clip.Make().Samples, clip.Decibels, clip.IsLoop);
}

Console.WriteLine($"{Clips.All.Length} sounds");
