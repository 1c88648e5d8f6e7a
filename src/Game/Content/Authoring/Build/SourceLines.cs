using System.Text;
using System.Text.Json;

namespace Studio.Game;

/// <summary>Finds the line number of a value in an authored file.</summary>
internal static class SourceLines
{
    /// <summary>
    /// Returns the line of the value at a path of keys and list indices. If it doesn't exist, returns the line of the last part of the path that
    /// does.
    /// </summary>
    public static int Find(string text, params ReadOnlySpan<object> path)
    {
        TryFind(text, path, out int line);
        return line;
    }

    /// <summary>Returns false if the text doesn't contain the value. The line is then that of the last part of the path that exists.</summary>
    public static bool TryFind(string text, ReadOnlySpan<object> path, out int line)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(bytes);
        long found = 0;
        bool isThere = reader.Read();
        for (int i = 0; isThere && i < path.Length; i++)
        {
            isThere = path[i] is int index ? EnterItem(ref reader, index) : EnterKey(ref reader, (string)path[i]);
            found = isThere ? reader.TokenStartIndex : found;
        }

        line = At(bytes, found);
        return isThere;
    }

    /// <summary>Returns the line of the first duplicate key, or 1 if there is none.</summary>
    public static int FindDuplicateKey(string text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(bytes);
        var objects = new Stack<HashSet<string>>();
        while (reader.Read())
        {
            if (reader.TokenType == JsonTokenType.StartObject)
            {
                objects.Push([]);
            }
            else if (reader.TokenType == JsonTokenType.EndObject)
            {
                objects.Pop();
            }
            else if (reader.TokenType == JsonTokenType.PropertyName && !objects.Peek().Add(reader.GetString()!))
            {
                return At(bytes, reader.TokenStartIndex);
            }
        }

        return 1;
    }

    /// <summary>Returns the line that contains a byte offset.</summary>
    public static int At(ReadOnlySpan<byte> text, long position) => text[..(int)position].Count((byte)'\n') + 1;

    private static bool EnterKey(ref Utf8JsonReader reader, string key)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
        {
            return false;
        }

        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            bool isIt = reader.ValueTextEquals(key);
            reader.Read();
            if (isIt)
            {
                return true;
            }

            reader.Skip();
        }

        return false;
    }

    private static bool EnterItem(ref Utf8JsonReader reader, int index)
    {
        if (reader.TokenType != JsonTokenType.StartArray)
        {
            return false;
        }

        for (int i = 0; reader.Read() && reader.TokenType != JsonTokenType.EndArray; i++)
        {
            if (i == index)
            {
                return true;
            }

            reader.Skip();
        }

        return false;
    }
}
