using System.Runtime.ExceptionServices;
using System.Text;

namespace Studio.Game;

/// <summary>A small text without which a player could not come back, with a copy beside it for whatever happens to the file.</summary>
internal sealed class KeptTwice(string path)
{
    private static readonly Logger _log = Logger.For<KeptTwice>();

    private readonly string[] _paths =
        [path, Path.Combine(Path.GetDirectoryName(path)!, $"{Path.GetFileNameWithoutExtension(path)}_copy{Path.GetExtension(path)}")];

    public bool Exists => Array.Exists(_paths, File.Exists);

    /// <summary>
    /// Gives null where there is neither, or nothing that makes sense; that is then set aside. A file that can't be read now is no reason to begin
    /// anew: without the other one the exception says so.
    /// </summary>
    /// <param name="parse">Fails with a <see cref="FormatException"/> on what makes no sense.</param>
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
                _log.Error($"{Path.GetFileName(file)} can't be read now: {e.Message}");
                trouble ??= ExceptionDispatchInfo.Capture(e);
            }
        }

        // Its text has to be found again, so nothing is touched.
        trouble?.Throw();
        damaged.ForEach(file => GameFile.SetAside(file));
        return null;
    }

    /// <summary>
    /// Writes what is not there yet. The copy comes first, so that a kill leaves none that is older than the file it stands in for. If one of them can't be
    /// written, the other still is.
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
