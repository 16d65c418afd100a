using App.Utilities;

namespace App.TicketTown.Map.Scripts;

/// <summary>Half of the height that the camera sees on each shape of screen, in units: the streets fit, however narrow it is.</summary>
internal sealed record TicketTownCameraSizeValues(float CameraSize3x2, float CameraSize4x3, float CameraSize16x9, float CameraSize16x10, float CameraSize21x9)
{
    public float For(GuiUtilities.AspectRatio aspect) => aspect switch
    {
        GuiUtilities.AspectRatio.ASPECT_3x2 => CameraSize3x2,
        GuiUtilities.AspectRatio.ASPECT_4x3 => CameraSize4x3,
        GuiUtilities.AspectRatio.ASPECT_16x9 => CameraSize16x9,
        GuiUtilities.AspectRatio.ASPECT_16x10 => CameraSize16x10,
        _ => CameraSize21x9,
    };
}
