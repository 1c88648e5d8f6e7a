namespace Studio.Game;

/// <summary>
/// Reads the parts of word graph files. Values that can't occur in an intact file are rejected before memory is allocated for them.
/// </summary>
public static class BinaryReaderExtensions
{
    /// <summary>Reads the number of elements, followed by the elements.</summary>
    public static T[] ReadArray<T>(this BinaryReader reader, Func<BinaryReader, T> readElement)
    {
        int count = reader.ReadInt32();
        reader.CheckCount(count, 1);
        var elements = new T[count];
        for (int i = 0; i < count; i++)
        {
            elements[i] = readElement(reader);
        }

        return elements;
    }

    /// <summary>Reads the letters of a graph in ascending order.</summary>
    public static char[] ReadAlphabet(this BinaryReader reader)
    {
        char[] letters = reader.ReadArray(ReadLetter);
        for (int i = 1; i < letters.Length; i++)
        {
            reader.Check(letters[i - 1] < letters[i]);
        }

        return letters;
    }

    public static char ReadLetter(this BinaryReader reader)
    {
        try
        {
            return reader.ReadChar();
        }
        catch (ArgumentException)
        {
            throw Damaged();
        }
    }

    public static void Check(this BinaryReader reader, bool isSound)
    {
        if (!isSound)
        {
            throw Damaged();
        }
    }

    /// <summary>
    /// Prevents a damaged number from allocating all memory: the stream must be long enough for this many elements of at least this many bytes.
    /// </summary>
    public static void CheckCount(this BinaryReader reader, long count, int bytes)
    {
        reader.Check(count >= 0);
        if (reader.BaseStream is { CanSeek: true } stream && count * bytes > stream.Length - stream.Position)
        {
            throw new EndOfStreamException("The dictionary is truncated.");
        }
    }

    private static InvalidDataException Damaged() => new("The dictionary is damaged.");
}
