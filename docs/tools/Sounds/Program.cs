// Makes the game's sound effects: dotnet run --project docs/tools/Sounds [FOLDER]. The files are committed; the build needs none of this.
string folder = args.Length > 0 ? args[0] : "assets/sounds";
foreach (var clip in Clips.All)
{
    WavFile.Write(Path.Combine(folder, clip.Name + ".wav"), clip.Make().Samples, clip.Decibels, clip.IsLoop);
}

Console.WriteLine($"{Clips.All.Length} sounds");
