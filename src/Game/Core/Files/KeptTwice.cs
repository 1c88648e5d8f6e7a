using System.Runtime.ExceptionServices;
using System.Text;

namespace Studio.Game;

/// <summary>A small text that the player can't get back into the game without. It is stored in a file and a backup copy.</summary>
internal sealed class KeptTwice(string path)
{
    private static readonly Logger _log = Logger.For<KeptTwice>();

    private readonly string[] _paths =
        [path, Path.Combine(Path.GetDirectoryName(path)!, $"{Path.GetFileNameWithoutExtension(path)}_copy{Path.GetExtension(path)}")];

    public bool Exists => Array.Exists(_paths, File.Exists);

    /// <summary>
    /// Parses the first valid file and returns the result. Returns null if neither file exists or both are damaged; damaged files are renamed. Throws
    /// if a file can't be read now and the other one has no valid text either, because the caller must not start over in that case.
    /// </summary>
    /// <param name="parse">Throws a <see cref="FormatException"/> if the text is invalid.</param>
    public T? Read<T>(Func<string, T> parse) where T : class
    {
        ExceptionDispatchInfo? trouble = null;
        var damaged = new List<string>();
        foreach (string file in _paths)
        {
            try
            {
                if (GameFile.ReadText(file) is { } text)
                {
                    return parse(text);
                }
            }
            catch (FormatException e)
            {
                _log.Error($"{Path.GetFileName(file)} is damaged: {e.Message}");
                damaged.Add(file);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                _log.Error($"{Path.GetFileName(file)} can't be read at the moment: {e.Message}");
                trouble ??= ExceptionDispatchInfo.Capture(e);
            }
        }

        // The text may still be in the file that can't be read now, so leave both files as they are.
        trouble?.Throw();
        damaged.ForEach(file => GameFile.SetAside(file));
        return null;
    }

    /// <summary>
    /// Writes the files whose text has changed. The copy is written first, so it is never older than the main file if the game is killed in between.
    /// If one of the files can't be written, the other still is.
    /// </summary>
    public void Write(string text)
    {
        ExceptionDispatchInfo? trouble = null;
        foreach (string file in _paths.Reverse())
        {
            try
            {
                if (GameFile.ReadText(file) != text)
                {
                    GameFile.WriteWhole(file, Encoding.UTF8.GetBytes(text));
                }
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                trouble ??= ExceptionDispatchInfo.Capture(e);
            }
        }

        trouble?.Throw();
    }

    public void Delete() => Array.ForEach(_paths, GameFile.Delete);
}
