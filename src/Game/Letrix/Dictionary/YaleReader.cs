using System.Buffers;
using System.Buffers.Binary;

namespace Studio.Game;

/// <summary>Reads the edges of a graph.</summary>
public static class YaleReader
{
    /// <summary>Reads all edges into one array, and the start index of each node's edges. The last entry is the number of edges.</summary>
    public static (int[] FirstChildForNode, YaleChild[] Children) ReadChildren(char[] indexToChar, int nodeCount, BinaryReader reader)
    {
        int totalChildCount = reader.ReadInt32();
        reader.Check(nodeCount >= 0 && totalChildCount >= 0);
        int letters = indexToChar.Length;
        long bytes = ((long)nodeCount * SizeOfInt(letters + 1)) + ((long)totalChildCount * (SizeOfInt(letters) + sizeof(int)));
        reader.CheckCount(bytes, 1);
        reader.Check(bytes <= Array.MaxLength);
        byte[] buffer = ArrayPool<byte>.Shared.Rent((int)bytes);
        try
        {
            var data = buffer.AsSpan(0, (int)bytes);
            reader.BaseStream.ReadExactly(data);
            int[] firstChildForNode = GC.AllocateUninitializedArray<int>(nodeCount + 1);
            var children = GC.AllocateUninitializedArray<YaleChild>(totalChildCount);
            reader.Check(TryRead(data, letters, firstChildForNode, children));
            return (firstChildForNode, children);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }

    /// <summary>Reads a number that takes one byte if it has at most 256 possible values.</summary>
    public static ushort ReadInt(BinaryReader reader, int countOfPossibleValues) =>
        SizeOfInt(countOfPossibleValues) == 1 ? reader.ReadByte() : reader.ReadUInt16();

    /// <summary>Returns false if a node has more edges than there are, its letters aren't in ascending order, or an edge leads to no node.</summary>
    private static bool TryRead(ReadOnlySpan<byte> data, int letters, int[] firstChildForNode, YaleChild[] children)
    {
        int countSize = SizeOfInt(letters + 1);
        int letterSize = SizeOfInt(letters);
        int nodeCount = firstChildForNode.Length - 1;
        int next = 0;
        int at = 0;
        bool isSound = true;
        for (int node = 0; node < nodeCount; node++)
        {
            firstChildForNode[node] = next;
            int end = next + (countSize == 1 ? data[at] : BinaryPrimitives.ReadUInt16LittleEndian(data[at..]));
            at += countSize;
            if (end > children.Length)
            {
                return false;
            }

            for (int last = -1; next < end; next++)
            {
                int letter = letterSize == 1 ? data[at] : BinaryPrimitives.ReadUInt16LittleEndian(data[at..]);
                int child = BinaryPrimitives.ReadInt32LittleEndian(data[(at + letterSize)..]);
                at += letterSize + sizeof(int);
                isSound &= letter > last & letter < letters & (uint)child < (uint)nodeCount;
                children[next] = new YaleChild(child, (ushort)letter);
                last = letter;
            }
        }

        firstChildForNode[nodeCount] = next;
        return isSound && next == children.Length;
    }

    private static int SizeOfInt(int countOfPossibleValues) => countOfPossibleValues <= 256 ? 1 : 2;
}
