using Zerin.BookPlayer.V3.Interfaces;
using Zerin.UIServices.V1.Core;

namespace Zerin.BookPlayer.V3;

public sealed class TimelineSliderView : View, ITimelineSliderView;
