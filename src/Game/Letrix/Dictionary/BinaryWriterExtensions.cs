/*
 * Writes collections in the layout that BinaryReaderExtensions.ReadArray expects, so the element
 * writer must match the element reader.
 */
namespace Studio.Game;

public static class BinaryWriterExtensions
{
    /// <summary>Writes the number of elements, followed by the elements.</summary>
    public static void WriteArray<T>(this BinaryWriter writer, IReadOnlyCollection<T> elements, Action<BinaryWriter, T> writeElement)
    {
        writer.Write(elements.Count);
        foreach (var element in elements)
        {
            writeElement(writer, element);
        }
    }

    /// <summary>
    /// BinaryWriter rejects a lone surrogate with an ArgumentException.
    /// </summary>
    public static void WriteArray(this BinaryWriter writer, char[] letters) => writer.WriteArray(letters, static (to, letter) => to.Write(letter));
}
