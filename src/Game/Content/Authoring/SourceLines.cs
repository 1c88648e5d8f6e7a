using System.Text;
using System.Text.Json;

namespace Studio.Game;

/// <summary>Finds the line of a value in an authored file.</summary>
public static class SourceLines
{
    /// <summary>The line of the value under some keys and list positions, or of the last of them that the text has.</summary>
    public static int Find(string text, params ReadOnlySpan<object> path)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(bytes);
        long found = 0;
        reader.Read();
        foreach (object step in path)
        {
            if (!(step is string key ? EnterKey(ref reader, key) : EnterItem(ref reader, (int)step)))
            {
                break;
            }

            found = reader.TokenStartIndex;
        }

        return bytes.AsSpan(0, (int)found).Count((byte)'\n') + 1;
    }

    private static bool EnterKey(ref Utf8JsonReader reader, string key)
    {
        while (reader.TokenType != JsonTokenType.EndObject && reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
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
