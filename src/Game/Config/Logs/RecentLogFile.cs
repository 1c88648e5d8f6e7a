using System.Text;

namespace Studio.Game;

/// <summary>A text file for log lines. If a write fails, for example because the disk is full, it silently stops writing. Thread-safe.</summary>
public sealed class RecentLogFile : IDisposable
{
    private readonly Lock _lock = new();
    private StreamWriter? _stream;
    private string _path = "";

    /// <summary>Opens the file for appending, or clears it. Returns an error message, or null.</summary>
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

    /// <summary>Closes the file while the action uses it, and then opens it again.</summary>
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
