using System.Text;

namespace Studio.Game;

/// <summary>A text file that takes lines until a write fails: a full disk silences the file, not the game. Any thread may write.</summary>
public sealed class RecentLogFile : IDisposable
{
    private readonly Lock _lock = new();
    private StreamWriter? _stream;
    private string _path = "";

    /// <summary>Goes on with the file, or begins it anew. Gives what went wrong, or null.</summary>
    public string? Open(string path, bool isNew = false)
    {
        lock (_lock)
        {
            Dispose();
            _path = path;
            try
            {
                _stream = new StreamWriter(path, append: !isNew, new UTF8Encoding(false)) { AutoFlush = true };
                return null;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return e.Message;
            }
        }
    }

    public void Write(string text)
    {
        lock (_lock)
        {
            try
            {
                _stream?.Write(text);
            }
            catch (IOException)
            {
                _stream = null;
            }
        }
    }

    /// <summary>Closes the file while something is done with it, and then opens it again.</summary>
    public T Use<T>(Func<string, T> action)
    {
        lock (_lock)
        {
            Dispose();
            T result = action(_path);
            Open(_path);
            return result;
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _stream?.Dispose();
            _stream = null;
        }
    }
}
