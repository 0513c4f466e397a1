namespace Haulvane.Content;

/// <summary>How much of a cell each graphics quality shows. What one can hit is the same in all.</summary>
/// <param name="Name">As in the names of the cells.</param>
/// <param name="GroundError">Metres between the drawn and the true ground.</param>
/// <param name="Plants">Share of the trees and bushes.</param>
internal sealed record Detail(string Name, float GroundError, int GroundPicture, float Plants, float LoadRadius)
{
    public static readonly Detail
        Low = new("Low", 0.6f, 128, 0.4f, 400),
        Medium = new("Medium", 0.3f, 256, 0.7f, 500),
        High = new("High", 0.18f, 256, 1, 600);

    public static readonly IReadOnlyList<Detail> All = [Low, Medium, High];
}
