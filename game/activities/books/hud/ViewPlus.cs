using Zerin.UIServices.V1.Core;

namespace Zerin.BookPlayer.V3;

public class ViewPlus : View;
