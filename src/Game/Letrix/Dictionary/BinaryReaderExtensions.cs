namespace Studio.Game;

/// <summary>Reads the parts of word graph files. What can't be in a whole file is refused before anything is made of it.</summary>
public static class BinaryReaderExtensions
{
    /// <summary>A number of elements, and then the elements.</summary>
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

    /// <summary>The letters of a graph, ascending.</summary>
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

    /// <summary>A damaged number must not take all the memory: so many elements, of so many bytes at least, have to follow.</summary>
    public static void CheckCount(this BinaryReader reader, long count, int bytes)
    {
        reader.Check(count >= 0);
        if (reader.BaseStream is { CanSeek: true } stream && count * bytes > stream.Length - stream.Position)
        {
            throw new EndOfStreamException("The dictionary is cut short.");
        }
    }

    private static InvalidDataException Damaged() => new("The dictionary is damaged.");
}
