using System.Buffers.Binary;

namespace Studio.Game;

/// <summary>Reads the edges of a graph.</summary>
public static class YaleReader
{
    /// <summary>All edges in one row, and where those of each node begin. The last entry is the number of edges.</summary>
    public static (int[] FirstChildForNode, YaleChild[] Children) ReadChildren(char[] indexToChar, int nodeCount, BinaryReader reader)
    {
        int totalChildCount = reader.ReadInt32();
        reader.Check(nodeCount >= 0 && totalChildCount >= 0);
        int letters = indexToChar.Length;
        long bytes = ((long)nodeCount * SizeOfInt(letters + 1)) + ((long)totalChildCount * (SizeOfInt(letters) + sizeof(int)));
        reader.CheckCount(bytes, 1);
        reader.Check(bytes <= Array.MaxLength);
        ReadOnlySpan<byte> data = reader.ReadBytes((int)bytes);
        if (data.Length < bytes)
        {
            throw new EndOfStreamException("The dictionary is cut short.");
        }

        int[] firstChildForNode = new int[nodeCount + 1];
        var children = new YaleChild[totalChildCount];
        int next = 0;
        for (int node = 0; node < nodeCount; node++)
        {
            firstChildForNode[node] = next;
            int end = next + TakeInt(ref data, letters + 1);
            reader.Check(end <= totalChildCount);
            for (int last = -1; next < end; next++)
            {
                int letter = TakeInt(ref data, letters);
                int child = BinaryPrimitives.ReadInt32LittleEndian(data);
                data = data[sizeof(int)..];
                reader.Check(letter > last && letter < letters && (uint)child < (uint)nodeCount);
                children[next] = new YaleChild(child, (ushort)letter);
                last = letter;
            }
        }

        reader.Check(next == totalChildCount);
        firstChildForNode[nodeCount] = next;
        return (firstChildForNode, children);
    }

    /// <summary>A number that takes one byte when it can have no more than 256 values.</summary>
    public static ushort ReadInt(BinaryReader reader, int countOfPossibleValues) =>
        SizeOfInt(countOfPossibleValues) == 1 ? reader.ReadByte() : reader.ReadUInt16();

    private static int SizeOfInt(int countOfPossibleValues) => countOfPossibleValues <= 256 ? 1 : 2;

    private static int TakeInt(ref ReadOnlySpan<byte> data, int countOfPossibleValues)
    {
        int size = SizeOfInt(countOfPossibleValues);
        int value = size == 1 ? data[0] : BinaryPrimitives.ReadUInt16LittleEndian(data);
        data = data[size..];
        return value;
    }
}
